import { basename } from 'node:path'
import { diceFor } from './seededRandom.ts'

/** Names as people write them, and as others see that of a woman. */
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
/** Names created by this file's journeys. */
export const inventedNames: string[] = []

/** Creates a person with a unique name. */
export const inventPerson = () => {
  const [drawn] = left.splice(Math.floor(dice() * left.length), 1)
  if (!drawn) throw new Error('Journeys of one file make up more people than there are names')
  const [name, shortName] = drawn
  inventedNames.push(name)
  return { name, shortName }
}
