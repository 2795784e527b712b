import { i } from '#/data/I18n'
import type { ItTalentRecord } from '#contract'
import type { categoryTexts } from './categoryTexts'
import { getNationality } from './nationality'
import { getAge, getExperience } from './people'
import { getWorkStartTime } from './period'

/** Texts of an IT talent for lists and cards; empty if there is no content. */
export const talentTexts =
  ({ buildCategoryValue, getProjectSpace }: ReturnType<typeof categoryTexts>) =>
  async (talent: Partial<ItTalentRecord>) => {
    const { projectLang: lang, framework, db, os, ap, yearsInJapan = '' } = talent
    const [projectLanguage, japanese, nationality] = await Promise.all([
      getProjectSpace({ lang, framework, db, os, ap }),
      buildCategoryValue('Lang/Japanese', talent.japanese),
      getNationality(talent.nationality ?? ''),
    ])
    return {
      projectLanguage,
      japanese,
      nationality,
      yearsInJapan: yearsInJapan === '' ? '' : i('来日') + yearsInJapan + i('年'),
      experience: getExperience(talent.experience ?? ''),
      age: getAge(talent.birth),
      startWorkMonth: getWorkStartTime(talent.startWorkMonth),
    }
  }
