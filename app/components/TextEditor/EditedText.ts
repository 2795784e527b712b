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
  onBackPress = () => void this.leave()
  back = () => {
    this.onBackPress()
    return true
  }
  /** Asks first where the text was changed. */
  protected leave(): unknown {
    return this.exit.leave()
  }

  abstract onSavePress: () => unknown
}
