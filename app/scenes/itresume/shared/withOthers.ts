import type { RecordDraft } from '#/core/actions/RecordDraft'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ResumeRecord } from '#contract'

/** Merges changed parts with the server's latest version: another window may have changed the others. */
export const withOthers = async <Form extends object>(
  edited: RecordDraft,
  form: Form,
  storedIn: (resume: Partial<ResumeRecord>) => Partial<Form> | undefined,
): Promise<Form> => {
  const resume = await net.get('/api/resume/get', { condition: { user: appModel.user._id } })
  return edited.whole(form, storedIn(resume) ?? {})
}
