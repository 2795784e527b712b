import { i } from '#/core/ServiceHub'
import type { CandidateCondition, EngineerCondition } from '#contract'

/** Fields that the lists' filters set. */
export type CandidateFilter = Pick<
  CandidateCondition,
  'language' | 'experience' | 'salary' | 'keyword' | 'sex' | 'ageFrom' | 'ageTo' | 'degree' | 'visaType'
>
export type EngineerFilter = Pick<
  EngineerCondition,
  | 'language'
  | 'experience'
  | 'workLanguage'
  | 'workProject'
  | 'role'
  | 'qualify'
  | 'sex'
  | 'ageStart'
  | 'ageEnd'
  | 'startTime'
  | 'visaType'
>

/** Age ranges of the filters; the last one has no upper end. */
export const ageBands = ([18, 20, 30, 40, 50, 60, 70] as const).map((ageFrom, index, all) => {
  const ageTo = all[index + 1] ?? 100
  return { key: `000${index + 1}`, value: ageTo === 100 ? '70岁以上' : `${ageFrom}-${ageTo}岁`, ageFrom, ageTo }
})

/** Sections that both filters have in common. */
export const personPanes = () => ({
  sex: {
    title: i('性别'),
    options: [
      { key: 'M', value: '男' },
      { key: 'F', value: '女' },
    ],
    isSingle: true,
  },
  age: { title: i('年龄'), options: ageBands, isSingle: true },
})
