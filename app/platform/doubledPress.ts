/** On phones each `Pressable` checks its own presses. */
export const dropDoubledPresses = () => {}
