import { observable } from 'mobx'
import { guardUnsavedChanges, type LeaveGuard, type LeaveQuestion } from '#/core/tool'

/** Base model of a screen that edits one text. */
export abstract class TextEditorModel {
  @observable accessor text: string
  readonly exit: LeaveGuard

  constructor(text = '', question?: LeaveQuestion) {
    this.text = text
    this.exit = guardUnsavedChanges(() => this.text, question)
  }

  onChangeText = (text: string) => {
    this.text = text
  }

  abstract onSavePress(): unknown
}
