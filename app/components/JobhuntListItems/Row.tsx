import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'
import { ItCaseTitleBonus } from './ItCaseTitleBonus'

export interface RowProps {
  onPress?: () => void
  /** The band below the row. */
  spliterStyle?: StyleProp<ViewStyle>
}

/** What all rows of work share: one press target, and a band that parts it from the next row. */
export const Row = ({
  onPress = () => {},
  spliterStyle = styles.band,
  children,
}: RowProps & { children: ReactNode }) => (
  <View style={styles.row}>
    <Press onPress={onPress} style={styles.target}>
      {children}
    </Press>
    <View style={spliterStyle} />
  </View>
)

interface TitleProps {
  name?: string
  bonus?: boolean
  /** Stands at the end and stays whole; a long name gives way. */
  end?: string
}

export const TitleLine = ({ name = '', bonus, end = '' }: TitleProps) => (
  <View style={styles.title}>
    {bonus === true && <ItCaseTitleBonus />}
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
    <Text numberOfLines={1} style={styles.end}>
      {end}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  row: { backgroundColor: Color.white },
  target: { paddingTop: 14, paddingHorizontal: 16, paddingBottom: 13, gap: 8 },
  band: { height: 10, backgroundColor: '#f6f6f6' },
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...Font.font16, ...Font.fontBold, flex: 1, color: Color.textDark },
  end: { ...Font.font15, ...Font.fontBold, flexShrink: 0, color: Color.primary },
})
