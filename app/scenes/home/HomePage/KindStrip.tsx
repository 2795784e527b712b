import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import type { JobKind } from '#contract'
import type { HomePageModel } from './HomePageModel'

const kinds: readonly [kind: JobKind, label: string, icon: IconName][] = [
  ['employee', '社員', 'job'],
  ['arbeit', '時給', 'clock'],
  ['itcase', 'IT案件', 'skill'],
]

/** Tabs for the kinds of work; sticky. */
export const KindStrip = observer(({ model }: { model: HomePageModel }) => (
  <View style={[styles.band, model.sticker && styles.over]}>
    <View role="tablist" style={[styles.strip, model.sticker && styles.stuck]}>
      {kinds.map(([kind, label, icon]) => {
        const isChosen = kind === model.kind
        return (
          <Press
            key={kind}
            accessibilityRole="tab"
            aria-selected={isChosen}
            onPress={() => model.onKindPress(kind)}
            style={[styles.tab, isChosen && styles.chosen]}
          >
            <Icon name={icon} size={18} filled={isChosen} color={isChosen ? Color.white : Color.text} />
            <Text numberOfLines={1} style={[styles.label, isChosen && styles.chosenLabel]}>
              {i(label)}
            </Text>
          </Press>
        )
      })}
    </View>
  </View>
))

const styles = StyleSheet.create({
  band: { paddingHorizontal: 8, paddingVertical: 6, backgroundColor: Color.white },
  over: { boxShadow: '0 3px 8px rgba(0, 0, 0, 0.08)' },
  strip: { height: 52, flexDirection: 'row', padding: 5, borderRadius: 28, backgroundColor: 'rgb(233, 236, 240)' },
  stuck: { borderRadius: 22, backgroundColor: Color.white },
  tab: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5, borderRadius: 21 },
  chosen: { backgroundColor: Color.primary },
  label: { ...Font.font15, flexShrink: 1, color: Color.text },
  chosenLabel: { ...Font.fontBold, color: Color.white },
})
