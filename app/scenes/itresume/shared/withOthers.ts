import { isEqual } from 'es-toolkit/predicate/isEqual'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ResumeRecord } from '#contract'

/** The parts that were changed here beside the others as the server holds them: another window may have changed those. */
export const withOthers = async <Form extends object>(
  before: Form,
  after: Form,
  storedIn: (resume: Partial<ResumeRecord>) => Partial<Form> | undefined,
): Promise<Form> => {
  const stored = storedIn(await net.get('/api/resume/get', { condition: { user: appModel.user._id } }))
  const form = { ...after }
  for (const name of Object.keys(after) as (keyof Form)[])
    if (isEqual(before[name], after[name])) form[name] = stored?.[name] ?? after[name]
  return form
}
