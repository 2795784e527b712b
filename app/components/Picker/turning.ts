import { observable, when } from 'mobx'

/** Wheels that are still moving. */
export const turning = observable.set<object>([], { deep: false })

/** Waits until all wheels have stopped, with a timeout: a confirmation means the value where they stop. */
export const wheelsAtRest = () => when(() => turning.size === 0, { timeout: 1500 }).catch(() => {})
