import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ResumeRecord } from '#contract'
import { writeResume } from './saveResume'

/** The fields of a resume that are lists of entries. */
export type ListField = {
  [Field in keyof ResumeRecord]: ResumeRecord[Field] extends object[] ? Field : never
}[keyof ResumeRecord]

/**
 * Changes a list in the person's resume, and answers it. It goes by what the server holds now: other entries stay,
 * whatever the screen that asks knows of them. What the review had against an entry goes with the change, which only
 * the server's answer tells.
 */
export const changeResumeList = async <Field extends ListField>(
  field: Field,
  change: (now: ResumeRecord[Field][number][]) => ResumeRecord[Field][number][],
) => {
  const resume = await net.get('/api/resume/get', { condition: { user: appModel.user._id } })
  const list = change((resume?.[field] ?? []) as ResumeRecord[Field][number][])
  const saved = await writeResume(resume, { [field]: list } as Partial<ResumeRecord>)
  return ((saved as Partial<ResumeRecord> | undefined)?.[field] ?? list) as ResumeRecord[Field][number][]
}

const month = (start = '') => Number(start.replace('-', '')) || 0

/** What began before all dates comes last. */
export const newestFirst = (one: { start?: string }, other: { start?: string }) => month(other.start) - month(one.start)
