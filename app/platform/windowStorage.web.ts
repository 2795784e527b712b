/**
 * Entries of one browser window, which survive a reload. Safari may lose the session storage while the window is in the
 * background, but not the state of its history.
 */
export const windowStorage = {
  getItem: (key: string): string | null => (sessionStorage.getItem(key) ?? history.state?.[key]) || null,
  setItem(key: string, text: string) {
    try {
      sessionStorage.setItem(key, text)
      if (history.state?.[key] !== text) history.replaceState({ ...history.state, [key]: text }, '')
    } catch {
      // Full storage, or Safari's limit for changes of the history: the next start does not find the entry.
    }
  },
  /** Stays empty: other entries of the history may still contain the former text. */
  removeItem(key: string) {
    if (windowStorage.getItem(key)) windowStorage.setItem(key, '')
  },
}
