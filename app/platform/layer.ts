import { Modal } from 'react-native'

/** A modal above the screens. */
export const QueuedModal = Modal

/** A modal above all others. */
export const TopmostModal = Modal
