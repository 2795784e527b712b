import { makeAutoObservable } from 'mobx'

export interface DialogAction {
  text: string
  onPress: () => void
}

class Dialog {
  visible = false
  /** Something has been asked in this launch. */
  isKnown = false
  title = ''
  message = ''
  actions: DialogAction[] = []

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  show(title: string, message: string, actions: DialogAction[]) {
    // Whoever has asked before waits for an answer: the first button declines.
    const [declined] = this.visible ? this.actions : []
    if (declined) setTimeout(declined.onPress)
    this.title = title
    this.message = message
    this.actions = actions
    this.isKnown = true
    this.visible = true
  }

  hide() {
    this.visible = false
  }

  press(action: DialogAction) {
    if (!this.visible) return
    this.hide()
    // What follows may open a sheet: the dialog has to be gone from the screen first.
    setTimeout(action.onPress)
  }
}
/** Asks one question at a time; a further `show` takes the place of what is asked. */
export const ConfirmDialog = new Dialog()
