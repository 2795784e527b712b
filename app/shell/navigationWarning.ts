/**
 * Hides a warning of React Navigation about functions in params. They are intended: scenes return results by a
 * callback, and the navigation state is not persisted.
 */
if (__DEV__) {
  const { warn } = console
  console.warn = (...values: unknown[]) => {
    if (!String(values[0]).startsWith('Non-serializable values were found in the navigation state')) warn(...values)
  }
}
