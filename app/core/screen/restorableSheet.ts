import { observableRef } from 'mobx'
import { session } from '#/core/state/session'
import { type OpenForm, restorableForms } from './restorableForms'

/** The sheet on which a text is written: a form that lies on no screen of its own, and is kept as all others are. */
class SheetText {
  @observableRef accessor form: OpenForm | undefined

  /** Gives back what was begun on a sheet that opens; answers what is to be done once it closes. */
  open(form: OpenForm) {
    restorableForms.giveBack(session.owner, form)
    this.form = form
    return () => {
      if (this.form === form) this.form = undefined
    }
  }
}
export const restorableSheet = new SheetText()
