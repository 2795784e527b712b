import { observableRef } from 'mobx'
import { session } from '#/core/state/session'
import { type OpenForm, restorableForms } from './restorableForms'

/** Text sheet as a restorable form: it has no screen of its own. */
class RestorableSheet {
  @observableRef accessor form: OpenForm | undefined

  /** Restores the text of a sheet that opens; returns the function to call when it closes. */
  open(form: OpenForm) {
    restorableForms.restore(session.owner, form)
    this.form = form
    return () => {
      if (this.form === form) this.form = undefined
    }
  }
}
export const restorableSheet = new RestorableSheet()
