import { helper } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import type { ResumeEducation, ResumeExperience } from '#contract'

const month = (date: string) => date.replace('-', '.')

/** From when to when somebody has worked: "2019.04 - 至今". */
export const workTime = ({ start, end }: Pick<ResumeExperience, 'start' | 'end'>) =>
  (start ? `${month(start)} - ` : '') + month(end ?? '')

export const positionName = (key?: string) => helper.positionName(key)
export const degreeName = ({ degree }: Pick<ResumeEducation, 'degree'>) => CodeDictionary['4003'].text(degree)
