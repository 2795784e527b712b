import { StyleSheet, View } from 'react-native'
import { KindTabs } from '#/components/KindTabs/KindTabs'
import { i } from '#/core/ServiceHub'
import { Color } from '#/core/theme'

const names = { '0': '社員', '1': '時給', '2': 'IT案件' }
/** Type of a position. */
export type Kind = keyof typeof names
const kinds = (['0', '1', '2'] as const).map(key => ({ key, value: names[key] }))

/** Tabs for the three kinds of positions. */
export const OpeningTabs = ({ kind, onPress }: { kind: Kind; onPress: (kind: Kind) => void }) => (
  <View style={styles.row}>
    <KindTabs data={kinds.map(({ key, value }) => ({ key, value: i(value) }))} active={kind} onPress={onPress} />
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: Color.line },
})
