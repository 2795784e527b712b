import type { ResumeRecord } from '#contract'
import { type Change, changeResumeList, type ListField, type ListKind } from './changeResumeList'

/** One entry of a list in the person's resume, while a form edits it or makes a new one. */
export class EditedEntry<Field extends ListField> {
  /** As it was when the form opened; a new one has none. */
  readonly before?: ResumeRecord[Field][number]
  readonly isNew: boolean
  /** The last entry of a list stays. */
  readonly mayRemove: boolean
  private readonly kind: ListKind<Field>
  private readonly seen: readonly ResumeRecord[Field][number][]
  /** What may have been saved, though no answer came: a retry changes that, and adds no second one. */
  private unanswered?: ResumeRecord[Field][number]

  constructor(kind: ListKind<Field>, seen: readonly ResumeRecord[Field][number][] = [], index?: number) {
    this.kind = kind
    this.seen = seen
    this.before = index === undefined ? undefined : seen[index]
    this.isNew = !this.before
    this.mayRemove = !this.isNew && seen.length > 1
  }

  /** Answers the whole list. */
  save(after: NonNullable<Change<ResumeRecord[Field][number]>['after']>) {
    const { before, unanswered } = this
    const noted = (entry: ResumeRecord[Field][number]) => (this.unanswered = entry)
    return this.change({
      ...{ before, unanswered },
      after: typeof after === 'function' ? now => noted(after(now)) : noted(after),
    })
  }

  /** The same. */
  remove = () => this.change({ before: this.before, unanswered: this.unanswered })

  private change = (change: Change<ResumeRecord[Field][number]>) =>
    changeResumeList(this.kind, { ...change, seen: this.seen })
}
