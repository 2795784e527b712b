import type * as browser from './focusOrder.web'

export const focusLastProps: typeof browser.focusLastProps = {}
export const outOfReach: typeof browser.outOfReach = {}
export const focusTrapProps: typeof browser.focusTrapProps = { accessibilityViewIsModal: true }

/** A phone's own keyboard has no such key. */
export const manageFocusOrder: typeof browser.manageFocusOrder = () => {}
