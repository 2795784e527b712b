import { observer } from 'mobx-react-lite'
import { ConfirmDialog } from '#/core/feedback/ConfirmDialog'
import { DialogView } from './DialogView'

/** Drawn from the first question on: a start has none. */
export const Dialog = observer(() => (ConfirmDialog.isKnown ? <DialogView /> : null))
