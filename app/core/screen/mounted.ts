/** The screens that are on the stack, by scene key, so that the tab bar can refresh them. */
interface Refreshable {
  refresh?(): void
}
const screens = new Map<string, Refreshable>()

export const mounted = {
  get: (key: string) => screens.get(key),
  add(key: string, screen: Refreshable) {
    screens.set(key, screen)
    return () => {
      if (screens.get(key) === screen) screens.delete(key)
    }
  },
}
