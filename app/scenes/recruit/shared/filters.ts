import type { CandidateCondition, EngineerCondition } from '#contract'

/** What the filters of the tab's lists set. */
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
