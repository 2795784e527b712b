import type * as browser from './tabKey.web'

export const comesLast: typeof browser.comesLast = {}
export const outOfReach: typeof browser.outOfReach = {}
export const liesAbove: typeof browser.liesAbove = { accessibilityViewIsModal: true }

/** A phone's own keyboard has no such key. */
export const orderTabs: typeof browser.orderTabs = () => {}
