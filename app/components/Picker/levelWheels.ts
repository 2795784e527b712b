import { CodeDictionary } from '#/data/CodeDictionary'
import type { WheelRules } from './wheels'

/** The levels in Chinese, or as the IT side tells them. */
export type LevelText = 'value' | 'jpValue'

/** How well somebody knows Japanese and English. */
export const levelWheels = (text: LevelText = 'value'): WheelRules<{ japanese: string; english: string }> => {
  // The first entry of both lists stands for any level.
  const levels = (list: '1008' | '1009') =>
    CodeDictionary[list].all.slice(1).map(entry => ({ key: entry.key, value: entry[text] }))
  const columns = [
    { id: 'japanese', label: '日语', items: levels('1008') },
    { id: 'english', label: '英语', items: levels('1009') },
  ] as const
  return { columns: () => columns }
}
