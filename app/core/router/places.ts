/** On which route of the stack a screen's model is shown, by the route's key. */
export const places = new WeakMap<object, string>()
