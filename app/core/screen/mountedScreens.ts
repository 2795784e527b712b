import { observable } from 'mobx'
import type { LeaveGuard } from '#/core/nav/leaveGuard'

/** What the tab bar and the phone's back button ask of a screen. */
interface Mounted {
  refresh?(isEntered: boolean): void
  back?(): boolean
  exit?: LeaveGuard
  isForm?: boolean
  isBegun?: boolean
}
/** The screens that are on the stack, by scene key; a scene may lie there twice. */
const screens = observable.map<string, Mounted[]>({}, { deep: false })

export const mountedScreens = {
  get: (key: string) => screens.get(key)?.at(-1),
  add(key: string, screen: Mounted) {
    // Known from the next turn on: a tab that opens with its screen is no reason to load that again.
    const timer = setTimeout(() => screens.set(key, [...(screens.get(key) ?? []), screen]))
    return () => {
      clearTimeout(timer)
      screens.set(key, screens.get(key)?.filter(other => other !== screen) ?? [])
    }
  },
}
