import type { FlatList } from 'react-native'

/** Phones read a list by where its rows lie. */
export const fixReadingOrder: ((found: FlatList | null) => () => void) | undefined = undefined
