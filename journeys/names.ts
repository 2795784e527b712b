import { basename } from 'node:path'
import { diceFor } from './seededRandom.ts'

/** As people write their own names, and how others read that of a woman. */
const names = [
  ['林晓', '林女士'],
  ['髙橋 美咲', '髙橋女士'],
  ['Nguyễn Thị Ánh', 'Nguyễn女士'],
  ['WANG XIAOMING', 'WANG女士'],
  ['欧阳娜娜', '欧阳女士'],
  ['𠮷野 咲', '𠮷野女士'],
] as const

const dice = diceFor(`names ${basename(process.argv[1] ?? '')}`)
const left = [...names]
/** Those whom the journeys of this file have made up. */
export const madeUp: string[] = []

/** Somebody whom a journey makes up; no two have one name. */
export const somebody = () => {
  const [drawn] = left.splice(Math.floor(dice() * left.length), 1)
  if (!drawn) throw new Error('Journeys of one file make up more people than there are names')
  const [name, shortName] = drawn
  madeUp.push(name)
  return { name, shortName }
}
