import { StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { Picture } from '#/components/Picture/Picture'
import { router } from '#/core/router/router'
import { type GroupKey, tabGroups } from '#/core/router/tabs'
import { Color, Font } from '#/core/theme'
import { scenes } from '#/scenes/scenes'
import { pressTab } from './pressTab'

/** Leads to the first tab of the group that is there. */
const Onward = ({ group }: { group: GroupKey }) => {
  const next = tabGroups[group].tabs.find(({ key }) => scenes[key].load)
  if (!next) return null
  const { key, label } = next
  return (
    <Button
      text={`去${label}`}
      onPress={() => pressTab(group, key, () => router.openLoosely(key))}
      style={styles.onward}
    />
  )
}

/** Stands where a screen is still to come; `group`: it is one of these tabs. */
export const PendingScreen = ({ group }: { group?: GroupKey }) => (
  <View style={styles.page}>
    {!group && <ScreenHeader />}
    <View style={styles.body}>
      <Picture name="icon_empty" width={160} />
      <Text style={styles.words}>此页面正在准备中</Text>
      {group && <Onward group={group} />}
    </View>
  </View>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingBottom: 80 },
  words: { ...Font.font15, color: Color.textGray },
  onward: { width: 160, marginTop: 8 },
})
