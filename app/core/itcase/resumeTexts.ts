import { j } from '#/data/I18n'
import type { EnglishQualification, ItExperience, ItHistory, ItProject, Qualifications } from '#contract'
import type { Category } from './categoryCache'
import type { categoryTexts } from './categoryTexts'
import { itWorkExperience } from './people'
import { getMonthsText, getWorkStartTime } from './period'

/** Certificates; in a talent's record the Japanese ones have another name. */
type Certified = Partial<Qualifications> & { japaneseQualification?: readonly string[] }

/** Texts of an IT resume, for engineers and recruiters; empty if there is no content. */
export const resumeTexts = ({
  buildCategoryValue,
  getCategoryNames,
  getWorkProcessScope,
}: ReturnType<typeof categoryTexts>) => {
  const projectTexts = async (project: ItProject, between?: string) => {
    const { caseName, caseDetail, customCategory: own = [] } = project
    const [role, businessField, workProject, developEnvironment] = await Promise.all([
      buildCategoryValue('Role', project.role, own),
      buildCategoryValue('Field', project.businessField, own),
      buildCategoryValue('WorkProcess', project.workProject, own),
      getCategoryNames('Env', project.developEnvironment, own),
    ])
    const period = getMonthsText(project, between)
    return { caseName, caseDetail, period, role, businessField, workProject, developEnvironment }
  }

  const scored = async ({ categoryId, score }: EnglishQualification, own: readonly Category[]) => {
    const name = await buildCategoryValue('Lang/EnglishQualify', categoryId, own)
    return name && score ? `${name}(${score}${j('分')})` : name
  }

  return {
    async itHistoryTexts(history: Partial<ItHistory> = {}) {
      const [workProject, projectLang, japanese, english] = await Promise.all([
        getWorkProcessScope(history.workProject),
        buildCategoryValue('Env/DevLang', history.projectLang),
        buildCategoryValue('Lang/Japanese', history.japanese),
        buildCategoryValue('Lang/English', history.english),
      ])
      return {
        itStartTime: itWorkExperience(history.itStartTime) ?? '',
        workStartTime: getWorkStartTime(history.workStartTime),
        workProject,
        projectLang,
        japanese,
        english,
        personPr: history.personPr ?? [],
      }
    },

    /** Companies with their projects; `between` separates the months of a period. */
    itExperienceTexts: (experience: readonly ItExperience[] = [], between?: string) =>
      Promise.all(
        experience.map(async entry => ({
          company: entry.company,
          period: getMonthsText(entry, between),
          projects: await Promise.all((entry.itProject ?? []).map(project => projectTexts(project, between))),
        })),
      ),

    /** Texts of the certificates in a resume or talent. */
    async qualificationTexts(record: Certified, own: readonly Category[] = []): Promise<string[]> {
      const { skillQualification = [], englishQualification = [], otherQualification = [] } = record
      const [skill, japanese, english] = await Promise.all([
        getCategoryNames('Qualify', skillQualification, own),
        getCategoryNames('Lang/JapaneseQualify', record.japaneseQualify ?? record.japaneseQualification, own),
        Promise.all(englishQualification.map(entry => scored(entry, own))),
      ])
      return [...skill, ...japanese, ...english, ...otherQualification].filter(Boolean)
    },
  }
}

export type ItHistoryTexts = Awaited<ReturnType<ReturnType<typeof resumeTexts>['itHistoryTexts']>>
export type ItExperienceTexts = Awaited<ReturnType<ReturnType<typeof resumeTexts>['itExperienceTexts']>>[number]
