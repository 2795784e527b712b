import type { RecordDraft } from '#/core/actions/RecordDraft'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ResumeRecord } from '#contract'

/** The parts that were changed here beside the others as the server holds them: another window may have changed those. */
export const withOthers = async <Form extends object>(
  edited: RecordDraft,
  form: Form,
  storedIn: (resume: Partial<ResumeRecord>) => Partial<Form> | undefined,
): Promise<Form> => {
  const resume = await net.get('/api/resume/get', { condition: { user: appModel.user._id } })
  return edited.whole(form, storedIn(resume) ?? {})
}
