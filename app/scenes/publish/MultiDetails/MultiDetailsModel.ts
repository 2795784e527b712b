import { pickBy } from 'es-toolkit/object/pickBy'
import { observable, observableRef } from 'mobx'
import { nav } from '#/core/ServiceHub'
import { guardUnsavedChanges } from '#/core/tool'

export interface DetailLine {
  content: string
}
export interface MultiDetailsParams {
  details?: readonly DetailLine[]
  option?: { title?: string; okBtn?: string; addBtn?: string; maxItem?: number; maxSize?: number }
}

const usual = { title: '案件詳細', okBtn: '確定', addBtn: '追加', maxItem: 6, maxSize: 60 }
/** Initial number of lines. */
const minItem = 3

export const optionOf = ({ option = {} }: MultiDetailsParams) => ({ ...usual, ...pickBy(option, Boolean) })

export class MultiDetailsModel {
  @observableRef accessor details: readonly DetailLine[]
  /** Index of the focused line; -1 for none. */
  @observable accessor focusIndex = -1
  readonly option: typeof usual
  readonly exit

  constructor(params: MultiDetailsParams) {
    const { details = [] } = params
    const missing = Math.max(minItem - details.length, 0)
    this.details = [...details, ...Array.from({ length: missing }, () => ({ content: '' }))]
    this.option = optionOf(params)
    this.exit = guardUnsavedChanges(() => this.details, 'japanese')
  }

  get addBtnVisible() {
    return this.details.length < this.option.maxItem
  }
  get contentLength() {
    return this.details[this.focusIndex]?.content.length ?? 0
  }

  onChangeText = (content: string, at: number) => {
    this.details = this.details.with(at, { content })
  }
  onChangeFocusIndex = (at: number) => {
    this.focusIndex = at
  }
  onAddContentPress = () => {
    this.details = [...this.details, { content: '' }]
  }
  onSavePress = () => {
    const written = this.details.map(({ content }) => ({ content: content.trim() }))
    nav.ok(written.filter(({ content }) => content))
  }
}
