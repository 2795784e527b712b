import { actionBound, observable } from 'mobx'

const SHOWN_MS = 2000

/** A flag that resets itself after two seconds. */
export class AutoHideFlag {
  @observable accessor isShown = false
  private timer?: ReturnType<typeof setTimeout>

  @actionBound show() {
    this.isShown = true
    clearTimeout(this.timer)
    this.timer = setTimeout(this.hide, SHOWN_MS)
  }

  @actionBound hide() {
    this.isShown = false
    clearTimeout(this.timer)
  }
}
