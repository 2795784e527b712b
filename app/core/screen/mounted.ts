/** The screens that are on the stack, by scene key, so that the tab bar can refresh them. */
interface Refreshable {
  refresh?(): void
}
const screens = new Map<string, Refreshable>()

export const mounted = {
  get: (key: string) => screens.get(key),
  add(key: string, screen: Refreshable) {
    // Known from the next turn on: a tab that opens with its screen is no reason to load that again.
    const timer = setTimeout(() => screens.set(key, screen))
    return () => {
      clearTimeout(timer)
      if (screens.get(key) === screen) screens.delete(key)
    }
  },
}
