import { observer } from 'mobx-react-lite'
import { useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { sheet } from '#/components/BottomSheet/sheet'
import { ActionSheet } from '#/core/feedback/ActionSheet'
import { ConfirmDialog } from '#/core/feedback/ConfirmDialog'
import { useSettled } from '#/core/feedback/useSettled'
import { navigation, router } from '#/core/router/router'

const onChange = (tell: () => void) => navigation.addListener('state', tell)
const shownScreen = () => router.routes().at(-1)?.key

/** Lies for a moment over a screen that has just come to light, and takes the second tap of a doubled one. */
export const SecondTap = observer(() => {
  const screen = useSyncExternalStore(onChange, shownScreen)
  const isBare = !ConfirmDialog.visible && !sheet.asked && !ActionSheet.isShown()
  const shown = `${screen} ${isBare}`
  return useSettled(shown, shown) ? null : <View style={styles.over} />
})

/** With a mouse, the second of two clicks would mark all words that lie around. */
const styles = StyleSheet.create({ over: { ...StyleSheet.absoluteFill, userSelect: 'none' } })
