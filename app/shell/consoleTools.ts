/** Only available in browsers. */
export const consoleTools = {}
