import { Modal } from 'react-native'

/** Lies above the screens. */
export const Presented = Modal

/** Lies above all, whatever is presented meanwhile. */
export const Topmost = Modal
