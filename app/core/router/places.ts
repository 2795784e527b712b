/** Maps a screen's model to the key of its route. */
export const places = new WeakMap<object, string>()
