import { Modal } from 'react-native'

/** Lies above the screens. */
export const QueuedModal = Modal

/** Lies above all, whatever is presented meanwhile. */
export const TopmostModal = Modal
