/** On a phone nothing is offered by hand. */
export const consoleTools = {}
