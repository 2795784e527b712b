/** On a phone each `Pressable` asks by itself. */
export const dropDoubledPresses = () => {}
