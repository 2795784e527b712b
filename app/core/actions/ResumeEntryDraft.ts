import type { ResumeRecord } from '#contract'
import { changeResumeList, type ListField } from './changeResumeList'
import { type EntryChange, type EntryKind, ListDraft } from './ListDraft'

/** One entry of a list in the person's resume, while a form edits it or makes a new one. */
export class ResumeEntryDraft<Field extends ListField> {
  /** As it was when the form opened; a new one has none. */
  readonly before?: ResumeRecord[Field][number]
  readonly isNew: boolean
  /** The last entry of a list stays. */
  readonly mayRemove: boolean
  private readonly field: Field
  private readonly list: ListDraft<ResumeRecord[Field][number]>
  private readonly key: number

  constructor(
    { field, ...kind }: { field: Field } & EntryKind<ResumeRecord[Field][number]>,
    seen: readonly ResumeRecord[Field][number][] = [],
    index?: number,
  ) {
    this.field = field
    this.list = new ListDraft(kind, seen)
    this.before = index === undefined ? undefined : seen[index]
    this.isNew = !this.before
    this.key = (this.before && index) ?? seen.length
    this.mayRemove = !this.isNew && seen.length > 1
  }

  /** What is left of it with a form that is given back. */
  get toKeep() {
    return this.list.toKeep
  }
  set toKeep(versions) {
    this.list.toKeep = versions
  }

  /** Answers the whole list. */
  save = (after: NonNullable<EntryChange<ResumeRecord[Field][number]>['after']>) => this.change(after)

  /** The same. */
  remove = () => this.change()

  private change = (after?: EntryChange<ResumeRecord[Field][number]>['after']) =>
    changeResumeList(this.field, now => this.list.sent(now, [{ key: this.key, after }]))
}
