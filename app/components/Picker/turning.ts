import { observable, when } from 'mobx'

/** The wheels that have been turned and do not stand still yet. */
export const turning = observable.set<object>([], { deep: false })

/** Whoever confirms while a wheel still turns means where it comes to rest. One that never does holds nobody up. */
export const wheelsAtRest = () => when(() => turning.size === 0, { timeout: 1500 }).catch(() => {})
