import type { ReactElement, ReactNode } from 'react'
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'
import { ItCaseTitleBonus } from './ItCaseTitleBonus'

export interface RowProps {
  onPress?: () => void
  /** Replaces the divider below the row. */
  spliterStyle?: StyleProp<ViewStyle>
}

/** Base of all rows for positions and companies: a press target with a divider. */
export const Row = ({ onPress = () => {}, spliterStyle, children }: RowProps & { children: ReactNode }) => (
  <View style={spliterStyle ? styles.row : styles.banded}>
    <Press onPress={onPress} style={styles.target}>
      {children}
    </Press>
    {!!spliterStyle && <View style={spliterStyle} />}
  </View>
)

interface TitleProps {
  name?: string
  bonus?: boolean
  /** Text at the end that is never cut; a long name is. */
  end?: string | ReactElement
}

export const TitleLine = ({ name = '', bonus, end = '' }: TitleProps) => (
  <View style={styles.title}>
    {bonus === true && <ItCaseTitleBonus />}
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
    {typeof end === 'string' ? (
      <Text numberOfLines={1} style={styles.end}>
        {end}
      </Text>
    ) : (
      end
    )}
  </View>
)

const styles = StyleSheet.create({
  row: { backgroundColor: Color.white },
  banded: { backgroundColor: Color.white, borderBottomWidth: 10, borderBottomColor: '#f6f6f6' },
  target: { paddingTop: 14, paddingHorizontal: 16, paddingBottom: 13, gap: 8 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...Font.font16, ...Font.fontBold, flex: 1, color: Color.textDark },
  end: { ...Font.font15, ...Font.fontBold, flexShrink: 0, color: Color.primary },
})
