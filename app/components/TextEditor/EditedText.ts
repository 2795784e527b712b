import { observable } from 'mobx'
import { type LeaveQuestion, leaving } from '#/core/tool'

/** The model of a screen that edits one text; what it does with the text is its own. */
export abstract class EditedText {
  @observable accessor text: string
  private readonly exit: ReturnType<typeof leaving>

  constructor(text = '', question?: LeaveQuestion) {
    this.text = text
    this.exit = leaving(() => this.text, question)
  }

  onChangeText = (text: string) => {
    this.text = text
  }
  /** Asks first where the text was changed. */
  onBackPress = () => this.exit.leave()
  back = () => this.exit.back()

  abstract onSavePress: () => unknown
}
