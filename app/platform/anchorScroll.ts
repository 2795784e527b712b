import type { RefCallback } from 'react'
import type { FlatList } from 'react-native'

/** Scroll anchoring: the rows that somebody reads stay in their place when others come in before them. Phones do so by themselves. */
export const anchorScroll: RefCallback<FlatList> | undefined = undefined
