import { observer } from 'mobx-react-lite'
import { ConfirmDialog } from '#/core/feedback/ConfirmDialog'
import { DialogView } from './DialogView'

/** Lazy: a start needs no dialog. */
export const Dialog = observer(() => (ConfirmDialog.isKnown ? <DialogView /> : null))
