import { createHash } from 'node:crypto'

/** Throws a number from 0 to 1. */
export type Dice = () => number

/** Which phones journeys get, and what comes with them. */
export const seed = process.env.SEED ?? '1'

/** Throws the same numbers for the same words and the same seed. */
export const diceFor = (words: string): Dice => {
  let last = (createHash('sha256').update(`${seed} ${words}`).digest().readUInt32LE() % 2147483646) + 1
  return () => {
    last = (last * 48271) % 2147483647
    return last / 2147483647
  }
}

/** One of several things, each as often as its share says. */
export const draw = <Thing extends { share: number }>(things: readonly Thing[], dice: Dice) => {
  const often = things.flatMap(thing => Array.from({ length: thing.share }, () => thing))
  const drawn = often[Math.floor(dice() * often.length)]
  if (!drawn) throw new Error('There is nothing to draw from')
  return drawn
}
