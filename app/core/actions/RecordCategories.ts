import { observableRef } from 'mobx'
import { ItCaseHelper as itcase } from '#/core/itcase/ItCaseHelper'
import { Nav } from '#/core/nav/Nav'
import type { Params } from '#/core/router/scenes'
import type { CategoryItem } from '#contract'

type Ids = string | readonly string[]
type Chooser = Params<'itCaseFilterCondition'>
type Question = Pick<Chooser, 'mod' | 'title' | 'maxSize' | 'isRequired'>

/** The categories that one record names while it is edited: the system's, and entries that people typed themselves. */
export class RecordCategories {
  /** Typed entries, which go to the server together with the record. */
  @observableRef accessor otherCategory: readonly CategoryItem[]

  constructor(typed: readonly CategoryItem[] = []) {
    this.otherCategory = typed
  }

  /** What is left of it with a form that is given back. */
  get toKeep() {
    return this.otherCategory
  }
  set toKeep(typed) {
    this.otherCategory = typed
  }

  /** Takes entries that were typed on another screen. */
  add = (entries: readonly CategoryItem[]) => {
    const isKept = (item: CategoryItem) => entries.every(({ categoryId }) => categoryId !== item.categoryId)
    this.otherCategory = [...this.otherCategory.filter(isKept), ...entries]
  }

  text = (group: string, ids: Ids) => itcase.buildCategoryValue(group, ids, this.otherCategory)

  /** Opens the chooser on what a field holds; answers the new ids, nothing when the person gave up. */
  choose = async (ids: Ids, question: Question) => {
    const chosen = [ids].flat().filter(Boolean)
    const entries = await this.chooseEntries(
      chosen.map(categoryId => ({ categoryId })),
      question,
    )
    return entries?.map(({ categoryId }) => categoryId)
  }

  /** The same for entries that hold more than an id, such as a score. */
  chooseEntries = async (selected: NonNullable<Chooser['selected']>, question: Question) => {
    const ids = selected.map(({ categoryId }) => categoryId)
    const otherCategory = await itcase.getCustomCategory(ids, this.otherCategory)
    const answer = await Nav.go('itCaseFilterCondition', { ...question, checkUpdate: true, otherCategory, selected })
    if (answer) this.otherCategory = answer.otherCategory
    return answer?.selectList
  }

  /** What goes with a record that names these ids, and named others when it was opened. */
  async changes(used: readonly string[], before: readonly string[] = []) {
    const gone = before.filter(id => id && !used.includes(id))
    const typed = await itcase.getCustomCategory(gone)
    return {
      datas: this.otherCategory.filter(({ categoryId }) => used.includes(categoryId)),
      removeIds: [...new Set(typed.map(({ categoryId }) => categoryId))],
    }
  }
}
