import { observableRef } from 'mobx'
import type { Form } from './keptForms'

/** Where the sheet on which a text is written says what has been begun there, as a form that can be kept. */
class SheetText {
  @observableRef accessor begun: (() => Form | undefined) | undefined
}
export const sheetText = new SheetText()
