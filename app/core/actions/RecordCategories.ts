import { observableRef } from 'mobx'
import { ItCaseHelper as itcase } from '#/core/itcase/ItCaseHelper'
import { Nav } from '#/core/nav/Nav'
import type { Params } from '#/core/router/scenes'
import type { CategoryItem } from '#contract'

type Ids = string | readonly string[]
type Chooser = Params<'itCaseFilterCondition'>
type Question = Pick<Chooser, 'mod' | 'title' | 'maxSize' | 'isRequired'>

/** Categories of a record that is being edited: system entries and custom ones. */
export class RecordCategories {
  /** Custom entries, which are saved together with the record. */
  @observableRef accessor otherCategory: readonly CategoryItem[]

  constructor(typed: readonly CategoryItem[] = []) {
    this.otherCategory = typed
  }

  /** State to restore after a restart. */
  get toKeep() {
    return this.otherCategory
  }
  set toKeep(typed) {
    this.otherCategory = typed
  }

  /** Adds custom entries from another screen. */
  add = (entries: readonly CategoryItem[]) => {
    const isKept = (item: CategoryItem) => entries.every(({ categoryId }) => categoryId !== item.categoryId)
    this.otherCategory = [...this.otherCategory.filter(isKept), ...entries]
  }

  text = (group: string, ids: Ids) => itcase.buildCategoryValue(group, ids, this.otherCategory)

  /** Opens the chooser for a field; resolves with the new ids, or undefined if it was cancelled. */
  choose = async (ids: Ids, question: Question) => {
    const chosen = [ids].flat().filter(Boolean)
    const entries = await this.chooseEntries(
      chosen.map(categoryId => ({ categoryId })),
      question,
    )
    return entries?.map(({ categoryId }) => categoryId)
  }

  /** Opens the chooser for entries with more than an id, such as a score. */
  chooseEntries = async (selected: NonNullable<Chooser['selected']>, question: Question) => {
    const ids = selected.map(({ categoryId }) => categoryId)
    const otherCategory = await itcase.getCustomCategory(ids, this.otherCategory)
    const answer = await Nav.go('itCaseFilterCondition', { ...question, checkUpdate: true, otherCategory, selected })
    if (answer) this.otherCategory = answer.otherCategory
    return answer?.selectList
  }

  /** Custom categories to send with a record, given its present and its former ids. */
  async changes(used: readonly string[], before: readonly string[] = []) {
    const gone = before.filter(id => id && !used.includes(id))
    const typed = await itcase.getCustomCategory(gone)
    return {
      datas: this.otherCategory.filter(({ categoryId }) => used.includes(categoryId)),
      removeIds: [...new Set(typed.map(({ categoryId }) => categoryId))],
    }
  }
}
