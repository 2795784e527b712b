import { observable } from 'mobx'
import type { LeaveGuard } from '#/core/nav/leaveGuard'

/** Functions of a screen that the tab bar and the back button call. */
interface Mounted {
  refresh?(isEntered: boolean): void
  back?(): boolean
  exit?: LeaveGuard
  isForm?: boolean
  isBegun?: boolean
}
/** Mounted screens by scene key; a scene may be on the stack twice. */
const screens = observable.map<string, Mounted[]>({}, { deep: false })

export const mountedScreens = {
  get: (key: string) => screens.get(key)?.at(-1),
  add(key: string, screen: Mounted) {
    // Deferred: a tab that is opened together with its screen must not refresh it at once.
    const timer = setTimeout(() => screens.set(key, [...(screens.get(key) ?? []), screen]))
    return () => {
      clearTimeout(timer)
      screens.set(key, screens.get(key)?.filter(other => other !== screen) ?? [])
    }
  },
}
