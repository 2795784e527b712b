import type { ResumeRecord } from '#contract'
import { changeResumeList, type ListField } from './changeResumeList'
import { type EntryChange, type EntryKind, ListDraft } from './ListDraft'

/** A draft of an existing or new entry in a list of the user's resume. */
export class ResumeEntryDraft<Field extends ListField> {
  /** The original entry; undefined for a new one. */
  readonly before?: ResumeRecord[Field][number]
  readonly isNew: boolean
  /** False for the only entry of a list. */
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

  /** State to restore after a restart. */
  get toKeep() {
    return this.list.toKeep
  }
  set toKeep(versions) {
    this.list.toKeep = versions
  }

  /** Saves the entry; resolves with the whole list. */
  save = (after: NonNullable<EntryChange<ResumeRecord[Field][number]>['after']>) => this.change(after)

  /** Removes the entry; resolves with the whole list. */
  remove = () => this.change()

  private change = (after?: EntryChange<ResumeRecord[Field][number]>['after']) =>
    changeResumeList(this.field, now => this.list.sent(now, [{ key: this.key, after }]))
}
