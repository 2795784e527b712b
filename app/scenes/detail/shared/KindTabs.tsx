import { StyleSheet, Text, View } from 'react-native'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

export type Kind = '0' | '1' | '2'
const kinds = [
  ['0', '社員'],
  ['1', '時給'],
  ['2', 'IT案件'],
] as const

/** The three kinds of positions side by side. */
export const KindTabs = ({ kind, onPress }: { kind: Kind; onPress: (kind: Kind) => void }) => (
  <View style={styles.row} role="tablist">
    {kinds.map(([key, label]) => {
      const isOn = key === kind
      return (
        <Press
          key={key}
          accessibilityRole="tab"
          accessibilityState={{ selected: isOn }}
          style={styles.tab}
          onPress={() => onPress(key)}
        >
          <Text style={[styles.label, isOn && styles.on]}>{i(label)}</Text>
          <View style={[styles.line, isOn && styles.lineOn]} />
        </Press>
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: Color.line },
  tab: { flex: 1, alignItems: 'center', paddingTop: 10, gap: 6 },
  label: { ...Font.font16, color: Color.textLight },
  on: { ...Font.fontBold, color: Color.primary },
  line: { width: 40, height: 3, borderRadius: 1.5 },
  lineOn: { backgroundColor: Color.primary },
})
