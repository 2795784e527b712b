import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ResumeRecord } from '#contract'

/** The fields of a resume that are lists of entries. */
type ListField = {
  [Field in keyof ResumeRecord]: ResumeRecord[Field] extends object[] ? Field : never
}[keyof ResumeRecord]
type Entry<Field extends ListField> = ResumeRecord[Field][number]

interface Kind<Field extends ListField> {
  field: Field
  /** What tells an entry from all others. */
  same: readonly (keyof Entry<Field>)[]
  /** The order of the whole list. */
  sort?: (entries: Entry<Field>[]) => Entry<Field>[]
}

interface Change<Field extends ListField> {
  /** The entry as the person saw it; without one, another is added. */
  before?: Entry<Field>
  /** What becomes of it; without any, it goes. */
  after?: Entry<Field>
}

const isEqual = (one: unknown, other: unknown) => JSON.stringify(one ?? '') === JSON.stringify(other ?? '')

const applied = <Field extends ListField>(
  { same, sort = entries => entries }: Kind<Field>,
  { before, after }: Change<Field>,
  list: Entry<Field>[],
) => {
  const place = (known: Entry<Field> | undefined, names: readonly (keyof Entry<Field>)[]) =>
    known ? list.findIndex(entry => names.every(name => isEqual(entry[name], known[name]))) : -1
  const found = place(before, same)
  if (!after) return list.filter((_, at) => at !== found)
  // It may have been saved before, and the answer lost.
  const at = found < 0 ? place(after, Object.keys(after) as (keyof Entry<Field>)[]) : found
  // Who has changed it elsewhere meanwhile loses neither version.
  return sort(at < 0 ? [...list, after] : list.with(at, { ...list[at], ...after }))
}

/**
 * Changes one entry of a list in the person's resume, and answers the whole list. It goes by what the server holds
 * now: other entries stay, whatever the screen that asks knows of them.
 */
export const changeResumeList = async <Field extends ListField>(kind: Kind<Field>, change: Change<Field>) => {
  const user = appModel.user._id
  const condition = { user }
  const resume = await net.get('/api/resume/get', { condition })
  const list = applied(kind, change, (resume?.[kind.field] ?? []) as Entry<Field>[])
  const data = { [kind.field]: list } as Partial<ResumeRecord>
  if (resume?._id) await net.put('/api/resume/update', { condition, data })
  else await net.post('/api/resume/add', { data: { ...data, user } })
  return list
}

const month = (start = '') => Number(start.replace('-', '')) || 0

/** The newest first; what began before all dates comes last. */
export const newestFirst = <E extends { start?: string }>(entries: E[]) =>
  entries.toSorted((one, other) => month(other.start) - month(one.start))
