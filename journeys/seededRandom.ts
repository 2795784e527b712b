import { createHash } from 'node:crypto'

/** Returns a random number from 0 to 1. */
export type Dice = () => number

/** Seed for phones and conditions of all journeys. */
export const seed = process.env.SEED ?? '1'

/** Creates random numbers that only depend on a text and the seed. */
export const diceFor = (words: string): Dice => {
  let last = (createHash('sha256').update(`${seed} ${words}`).digest().readUInt32LE() % 2147483646) + 1
  return () => {
    last = (last * 48271) % 2147483647
    return last / 2147483647
  }
}

/** Picks an item at random, weighted by its share. */
export const draw = <Thing extends { share: number }>(things: readonly Thing[], dice: Dice) => {
  const often = things.flatMap(thing => Array.from({ length: thing.share }, () => thing))
  const drawn = often[Math.floor(dice() * often.length)]
  if (!drawn) throw new Error('There is nothing to draw from')
  return drawn
}
