import type { RefCallback } from 'react'
import type { FlatList } from 'react-native'

/** Scroll anchoring: rows stay in place when others are inserted above. Native on phones. */
export const anchorScroll: RefCallback<FlatList> | undefined = undefined
