import { StyleSheet, Text } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { type ShownStatus, statusText } from './publishStatus'

/** Coloured status of a position or talent. */
export const StatusChip = ({ status }: { status?: ShownStatus }) => {
  const text = statusText(status)
  if (!status || !text) return null
  const colours = { backgroundColor: Color[`statusBG${status}`], color: Color[`statusText${status}`] }
  return (
    <Text numberOfLines={1} style={[styles.chip, colours]}>
      {i(text)}
    </Text>
  )
}

const styles = StyleSheet.create({
  chip: {
    ...Font.font12,
    flexShrink: 0,
    paddingHorizontal: 7,
    paddingVertical: 1,
    borderRadius: 4,
    overflow: 'hidden',
  },
})
