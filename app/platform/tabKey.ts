import type * as browser from './tabKey.web'

export const comesLast: typeof browser.comesLast = {}

/** A phone's own keyboard has no such key. */
export const orderTabs: typeof browser.orderTabs = () => {}
