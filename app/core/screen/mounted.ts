/** What the tab bar and the phone's back button ask of a screen. */
interface Mounted {
  refresh?(isEntered: boolean): void
  back?(): boolean
}
/** The screens that are on the stack, by scene key. */
const screens = new Map<string, Mounted>()

export const mounted = {
  get: (key: string) => screens.get(key),
  add(key: string, screen: Mounted) {
    // Known from the next turn on: a tab that opens with its screen is no reason to load that again.
    const timer = setTimeout(() => screens.set(key, screen))
    return () => {
      clearTimeout(timer)
      if (screens.get(key) === screen) screens.delete(key)
    }
  },
}
