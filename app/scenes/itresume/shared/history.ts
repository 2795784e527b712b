import { isEqual } from 'es-toolkit/predicate/isEqual'
import { changedList } from '#/core/actions/changeResumeList'
import { i, itcase } from '#/core/ServiceHub'
import type { Check } from '#/core/tool'
import type { ItProject } from '#contract'

interface Period {
  start: string
  end: string
}

const order = ({ start, end }: Period) => (end === itcase.STILL ? '999912' : end) + start
/** What still goes on, then what ended last; of these what began last. */
const latestFirst = <Entry extends Period>(entries: Entry[]) =>
  entries.toSorted((one, other) => order(other).localeCompare(order(one)))

export const companies = { field: 'itExperience', same: ['company', 'start', 'end'], sort: latestFirst } as const

type ProjectChange = { before?: ItProject; unanswered?: ItProject; after?: ItProject; seen?: readonly ItProject[] }
const projects = { same: ['caseName', 'start', 'end', 'caseDetail'], sort: latestFirst } as const
export const changedProjects = (list: readonly ItProject[], change: ProjectChange) =>
  changedList<ItProject>(projects, change, list)

/**
 * The changes with one more; what is done to a project that an earlier one has made becomes part of that one. So they are
 * idempotent: a retry after a lost answer changes nothing more.
 */
export const withChange = (changes: readonly ProjectChange[], change: ProjectChange): ProjectChange[] => {
  const { before, after } = change
  const made = before ? changes.findIndex(change => change.after && isEqual(change.after, before)) : -1
  if (made < 0) return [...changes, change]
  const { before: first, unanswered } = changes[made] ?? {}
  return first || unanswered || after
    ? changes.with(made, { ...change, before: first, unanswered })
    : changes.toSpliced(made, 1)
}

/** The changes once they have been sent: what they have made may be there, though no answer came. */
export const asSent = (changes: readonly ProjectChange[]): ProjectChange[] =>
  changes.map(change => ({ ...change, unanswered: change.after ?? change.unanswered }))

export const isBackwards = ({ start, end }: Period): Check => [
  end !== itcase.STILL && end < start,
  i('終了時間が開始時間より大きく設定してください'),
]

/** Asked before an entry is removed. */
export const removal = { title: i('メッセージ'), no: i('キャンセル'), yes: i('削除') }
