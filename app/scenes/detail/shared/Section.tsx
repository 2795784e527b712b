import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Color, Font } from '#/core/theme'

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <View style={styles.head}>
      <View style={styles.bar} />
      <Text style={styles.title} accessibilityRole="header">
        {title}
      </Text>
    </View>
    {children}
  </View>
)

/** Separates sections. */
export const Band = () => <View style={styles.band} />

const styles = StyleSheet.create({
  section: { paddingHorizontal: 20, paddingVertical: 16, gap: 12 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bar: { width: 4, height: 16, borderRadius: 2, backgroundColor: Color.primary },
  title: { ...Font.font16, ...Font.fontBold, color: Color.textDark },
  band: { height: 6, backgroundColor: Color.lineDark },
})
