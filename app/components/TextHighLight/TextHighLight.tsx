import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native'
import { Color, Font } from '#/core/theme'

interface Props {
  result: string
  searchTerm: string
  customHighLightText?: StyleProp<TextStyle>
  customNormalText?: StyleProp<TextStyle>
  customContainer?: StyleProp<ViewStyle>
  lines?: number
  /** Content after the text. */
  children?: ReactNode
}

/** Splits a text around a term, ignoring case: every second part is a match. */
const split = (text: string, term: string) =>
  term ? text.split(new RegExp(`(${term.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')})`, 'i')) : [text]

/** A text, by default on one line, with the search term highlighted. */
export const TextHighLight = ({
  result,
  searchTerm,
  customHighLightText = styles.found,
  customNormalText = styles.normal,
  customContainer,
  lines = 1,
  children,
}: Props) => (
  <View style={[styles.line, customContainer]}>
    <Text numberOfLines={lines} style={[styles.text, customNormalText]}>
      {split(result, searchTerm).map((piece, index) =>
        index % 2 ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: a piece is its place in the text
          <Text key={index} style={customHighLightText}>
            {piece}
          </Text>
        ) : (
          piece
        ),
      )}
    </Text>
    {children}
  </View>
)

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '92%' },
  text: { flexShrink: 1 },
  normal: { ...Font.font18, color: '#111' },
  found: { ...Font.font18, color: Color.primary },
})
