import type { categoryTexts, ProjectSpace } from './categoryTexts'
import { getWorkPeriod, type WorkPeriod } from './period'
import { getDisplaySalary, type PricedCase } from './price'
import { getPublishTime } from './publishTime'
import { getWorkPlace, type PlacedCase } from './workPlace'

interface ListedCase extends PricedCase, PlacedCase {
  workPeriod?: WorkPeriod
  projectSpace?: ProjectSpace
  workProject?: readonly string[]
  language?: { japanese?: string; english?: string }
  interviewTimes?: string
  updateAt?: string
}

/** Texts of an IT case for lists; empty if there is no content. */
export const caseTexts =
  ({ buildCategoryValue, getProjectSpace, getWorkProcessScope }: ReturnType<typeof categoryTexts>) =>
  async (record: ListedCase) => {
    const [station = '', projectSpace, workProcessScope, japanese, english, interviewTimes] = await Promise.all([
      getWorkPlace(record),
      getProjectSpace(record.projectSpace ?? {}),
      getWorkProcessScope(record.workProject),
      buildCategoryValue('Lang/Japanese', record.language?.japanese),
      buildCategoryValue('Lang/English', record.language?.english),
      buildCategoryValue('interview', record.interviewTimes),
    ])
    return {
      salary: getDisplaySalary(record),
      workPeriod: getWorkPeriod(record.workPeriod ?? {}),
      updateAt: getPublishTime(record.updateAt ?? ''),
      station,
      projectSpace,
      workProcessScope,
      japanese,
      english,
      interviewTimes,
    }
  }
