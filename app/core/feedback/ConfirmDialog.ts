import { makeAutoObservable } from 'mobx'
import { os } from '#/platform/os'

/** While a dialog fades, an iPhone shows no other one. It tells when that is over; should it not, it is by then. */
const FADED = os === 'ios' ? 1000 : 0

export interface DialogAction {
  text: string
  onPress: () => void
}

class Dialog {
  visible = false
  /** Something has been asked in this launch. */
  isKnown = false
  /** What waits until the closed dialog is gone from the screen; nothing while none is closing. */
  private waiting?: (() => void)[]
  private timer?: ReturnType<typeof setTimeout>
  title = ''
  message = ''
  actions: DialogAction[] = []

  constructor() {
    makeAutoObservable<this, 'waiting' | 'timer'>(this, { waiting: false, timer: false }, { autoBind: true })
  }

  show(title: string, message: string, actions: DialogAction[]) {
    if (this.waiting) return void this.waiting.push(() => this.show(title, message, actions))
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
    if (!this.visible) return
    this.visible = false
    this.waiting = []
    this.timer = setTimeout(this.gone, FADED)
  }

  gone() {
    const { waiting = [] } = this
    clearTimeout(this.timer)
    this.waiting = undefined
    for (const next of waiting) next()
  }

  press(action: DialogAction) {
    if (!this.visible) return
    this.hide()
    this.waiting?.push(action.onPress)
  }
}
/** Asks one question at a time; a further `show` takes the place of what is asked. */
export const ConfirmDialog = new Dialog()
