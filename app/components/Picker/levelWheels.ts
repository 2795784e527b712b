import { CodeDictionary } from '#/data/CodeDictionary'
import type { WheelRules } from './wheelRules'

/** Names of the levels in Chinese, or as on the IT side. */
export type LevelText = 'value' | 'jpValue'

/** Wheels for Japanese and English skills; `any` adds "no requirement". */
export const levelWheels = (
  text: LevelText = 'value',
  any = false,
): WheelRules<{ japanese: string; english: string }> => {
  const levels = (list: '1008' | '1009') =>
    CodeDictionary[list].all.slice(any ? 0 : 1).map(entry => ({ key: entry.key, value: entry[text] }))
  const columns = [
    { id: 'japanese', label: '日语', items: levels('1008') },
    { id: 'english', label: '英语', items: levels('1009') },
  ] as const
  return { columns: () => columns }
}
