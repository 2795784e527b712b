import { i, itcase } from '#/core/ServiceHub'
import type { SnapshotRecord } from '#contract'

/** Texts for the row of an engineer. */
export const engineerItem = async (seen: SnapshotRecord) => {
  const { _id: id, user, shortName: name, avatar, sex, maxDegree, visaType, yearsInJapan } = seen
  const [japanese, projectLanguage] = await Promise.all([
    itcase.buildCategoryValue('Lang/Japanese', seen.itJapanese ?? ''),
    itcase.getProjectLang({ lang: seen.itDevelopmentLanguages }),
  ])
  return {
    id,
    user,
    name,
    avatar,
    sex,
    maxDegree,
    visaType,
    japanese,
    projectLanguage,
    startWorkMonth: itcase.getWorkStartTime(seen.itWorkStartTime),
    yearsInJapan: yearsInJapan ? i('来日') + yearsInJapan + i('年') : '',
    experience: itcase.itWorkExperience(seen.itFirstJob),
  }
}
