/**
 * React Navigation warns of each function in a scene's params. Here they are meant: a scene answers its opener by one,
 * and the navigation state is not persisted. The warning would bury those that matter.
 */
if (__DEV__) {
  const { warn } = console
  console.warn = (...values: unknown[]) => {
    if (!String(values[0]).startsWith('Non-serializable values were found in the navigation state')) warn(...values)
  }
}
