import { observableRef } from 'mobx'
import { session } from '#/core/state/session'
import { type Form, keptForms } from './keptForms'

/** Where the sheet on which a text is written says what has been begun there, as a form that can be kept. */
class SheetText {
  @observableRef accessor begun: (() => Form | undefined) | undefined

  /** Gives back what was begun on a sheet that opens, and keeps what is; answers what is to be done once it closes. */
  open(form: Form, isBegun: () => boolean) {
    keptForms.giveBack(session.owner, form)
    const own = () => (isBegun() ? form : undefined)
    this.begun = own
    return () => {
      if (this.begun === own) this.begun = undefined
    }
  }
}
export const sheetText = new SheetText()
