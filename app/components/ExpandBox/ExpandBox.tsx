import { Fragment, type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Color, usePageSize } from '#/core/theme'

interface Props<Entry> {
  data: readonly Entry[]
  style?: StyleProp<ViewStyle>
  renderItem?: (entry: Entry, at: number) => ReactNode
}

/** A panel below a button at the right, with a triangle that points to it. */
export const ExpandBox = <Entry,>({ data, style, renderItem }: Props<Entry>) => {
  const { width } = usePageSize()
  return (
    <View style={[styles.panel, style]}>
      <View style={[styles.triangle, { right: (width - 20) / 14 }]} />
      {data.map((entry, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: only the caller knows what an entry is
        <Fragment key={index}>{renderItem?.(entry, index)}</Fragment>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  panel: { paddingVertical: 15, borderRadius: 5, backgroundColor: Color.line },
  triangle: {
    position: 'absolute',
    top: -15,
    borderLeftWidth: 15,
    borderRightWidth: 15,
    borderBottomWidth: 15,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderBottomColor: '#f6f6f5',
  },
})
