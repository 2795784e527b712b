import type { RefCallback } from 'react'
import type { FlatList } from 'react-native'

/** For a list whose rows are to stay where somebody reads them when others come in before them. Phones do so by themselves. */
export const keepRow: RefCallback<FlatList> | undefined = undefined
