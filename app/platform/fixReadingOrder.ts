import type { FlatList } from 'react-native'

/** Not needed on phones, which read lists in visual order. */
export const fixReadingOrder: ((found: FlatList | null) => () => void) | undefined = undefined
