/** People whose friend request was accepted in this launch: the next chat with them begins with a greeting. */
export const newFriends = new Set<string>()
