import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ResumeRecord } from '#contract'
import { writeResume } from './saveResume'

/** The fields of a resume that are lists of entries. */
export type ListField = {
  [Field in keyof ResumeRecord]: ResumeRecord[Field] extends object[] ? Field : never
}[keyof ResumeRecord]

interface Order<Entry> {
  /** What tells an entry from all others. */
  same: readonly (keyof Entry)[]
  /** The order of the whole list. */
  sort?: (entries: Entry[]) => Entry[]
}

export type ListKind<Field extends ListField> = { field: Field } & Order<ResumeRecord[Field][number]>

export interface Change<Entry> {
  /** The entry as the person saw it; without one, another is added. */
  before?: Entry
  /** What an earlier save has made of it, if that arrived: no answer came. */
  unanswered?: Entry
  /** What becomes of it, or what makes that of the entry as it is now; without any, it goes. */
  after?: Entry | ((now: Entry) => Entry)
  /** All entries as the person saw them. */
  seen?: readonly Entry[]
}

const isEqual = (one: unknown, other: unknown) => JSON.stringify(one ?? '') === JSON.stringify(other ?? '')

/** The list with one entry changed; the others stay, whatever the person saw of them. */
export const changedList = <Entry extends object>(
  { same, sort = entries => entries }: Order<Entry>,
  { before, unanswered, after, seen }: Change<Entry>,
  list: readonly Entry[],
) => {
  const differences = (one: Entry, other: Entry, names = same) => names.filter(name => !isEqual(one[name], other[name]))
  const place = (known: Entry | undefined, names: readonly (keyof Entry)[]) =>
    known ? list.findIndex(entry => !differences(entry, known, names).length) : -1
  /** What has become of the entry elsewhere: new to the person, and much like it. */
  const successor = () => {
    const former = before ?? unanswered
    if (!former || !seen) return -1
    const isNew = (entry: Entry) => seen.every(known => differences(entry, known).length)
    const [like, ...others] = list.filter(entry => isNew(entry) && differences(entry, former).length === 1)
    return like && !others.length ? list.indexOf(like) : -1
  }
  const places = [place(before, same), place(unanswered, same)]
  const found = places.find(at => at >= 0) ?? successor()
  const now = list[found] ?? before
  const next = typeof after === 'function' ? now && after(now) : after
  if (!next) return list.filter((_, at) => at !== found)
  // This may be a retry: saved before, and only the answer was lost.
  const at = found < 0 ? place(next, Object.keys(next) as (keyof Entry)[]) : found
  // A conflict: where another phone has changed the entry so much that it is not found again, both versions stay.
  return sort(at < 0 ? [...list, next] : list.with(at, { ...list[at], ...next }))
}

/**
 * Changes one entry of a list in the person's resume, and answers the whole list. It goes by what the server holds
 * now: other entries stay, whatever the screen that asks knows of them. What the review had against an entry goes with the
 * change, which only the server's answer tells.
 */
export const changeResumeList = async <Field extends ListField>(
  { field, ...order }: ListKind<Field>,
  change: Change<ResumeRecord[Field][number]>,
) => {
  const resume = await net.get('/api/resume/get', { condition: { user: appModel.user._id } })
  const known = (resume?.[field] ?? []) as ResumeRecord[Field][number][]
  const list = changedList(order, change, known)
  const saved = await writeResume(resume, { [field]: list } as Partial<ResumeRecord>)
  return ((saved as Partial<ResumeRecord> | undefined)?.[field] ?? list) as ResumeRecord[Field][number][]
}

const month = (start = '') => Number(start.replace('-', '')) || 0

/** The newest first; what began before all dates comes last. */
export const newestFirst = <E extends { start?: string }>(entries: E[]) =>
  entries.toSorted((one, other) => month(other.start) - month(one.start))
