import type { FlatList } from 'react-native'

/** Phones read lists in visual order. */
export const fixReadingOrder: ((found: FlatList | null) => () => void) | undefined = undefined
