import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Color, Font, fontScale } from '#/core/theme'

/** A titled section of a resume. */
export const UserSection = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    {children}
  </View>
)

interface EntryProps {
  title: string
  /** Maximum lines of the title. */
  lines?: number
  /** Text of the period. */
  time: string
  /** Grey texts below the title. */
  facts: readonly (string | undefined)[]
  children?: ReactNode
}

/** A job or school. A long name is cut, the period is not. */
export const UserEntry = ({ title, lines = 1, time, facts, children }: EntryProps) => (
  <View style={styles.entry}>
    <View style={styles.line}>
      <Text numberOfLines={lines} style={styles.name}>
        {title}
      </Text>
      <Text style={styles.time}>{time}</Text>
    </View>
    <Text style={styles.facts}>{facts.filter(Boolean).join(' · ')}</Text>
    {children}
  </View>
)

const styles = StyleSheet.create({
  section: { gap: 12 },
  title: { ...Font.font17, ...Font.fontBold, color: Color.textDark },
  entry: { gap: 4, paddingBottom: 4 },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  name: { ...Font.font15, flex: 1, color: Color.textDark },
  time: { ...Font.font12, lineHeight: fontScale(22), color: Color.textGray },
  facts: { ...Font.font13, color: Color.textLight },
})
