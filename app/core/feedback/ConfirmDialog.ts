import { makeAutoObservable } from 'mobx'

export interface DialogAction {
  text: string
  onPress: () => void
}

class Dialog {
  visible = false
  /** True once a question has been shown in this launch. */
  isKnown = false
  title = ''
  message = ''
  actions: DialogAction[] = []

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  show(title: string, message: string, actions: DialogAction[]) {
    // A replaced question resolves as if declined by its first button.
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
    // Deferred: a sheet can only open when the dialog has gone.
    setTimeout(action.onPress)
  }
}
/** Shows one question at a time; another `show` replaces it. */
export const ConfirmDialog = new Dialog()
