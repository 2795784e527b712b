import type * as browser from './focusOrder.web'

export const focusLastProps: typeof browser.focusLastProps = {}
export const outOfReach: typeof browser.outOfReach = {}
export const focusTrapProps: typeof browser.focusTrapProps = { accessibilityViewIsModal: true }

/** Phones have no Tab key. */
export const manageFocusOrder: typeof browser.manageFocusOrder = () => {}
