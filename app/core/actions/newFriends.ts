/** Who was accepted as a friend, and has not heard of it yet: the next chat between friends begins with that. */
export const newFriends = new Set<string>()
