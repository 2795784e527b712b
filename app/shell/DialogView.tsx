import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { DialogButtons } from '#/components/DialogButtons/DialogButtons'
import { Picture } from '#/components/Picture/Picture'
import { AppModal } from '#/core/feedback/AppModal'
import { ConfirmDialog as dialog } from '#/core/feedback/ConfirmDialog'
import { Color, Font, usePageSize, useSideInsets } from '#/core/theme'

export const DialogView = observer(() => {
  const { width, height } = usePageSize()
  const sides = useSideInsets()
  const across = Math.min(width * 0.8, 360)
  const actions = dialog.actions.slice(0, 2).map(action => ({ ...action, onPress: () => dialog.press(action) }))
  return (
    <AppModal
      topmost
      label={dialog.title}
      question={dialog.title + dialog.message}
      visible={dialog.visible}
      animationType="fade"
    >
      <View style={[styles.mask, sides]}>
        <View
          accessibilityRole="alert"
          style={[styles.card, { width: across, top: height * 0.4, maxHeight: height * 0.56 }]}
          testID="dialog"
        >
          <Picture name="bg_modal" width={across} style={styles.band} />
          <ScrollView contentContainerStyle={styles.words} alwaysBounceVertical={false}>
            <Text style={styles.title}>{dialog.title}</Text>
            <Text style={styles.message}>{dialog.message}</Text>
          </ScrollView>
          <DialogButtons actions={actions} />
        </View>
      </View>
    </AppModal>
  )
})

const styles = StyleSheet.create({
  mask: { flex: 1, backgroundColor: Color.mask, alignItems: 'center' },
  card: { position: 'absolute', backgroundColor: Color.white, borderRadius: 5, overflow: 'hidden' },
  band: { position: 'absolute' },
  words: { paddingHorizontal: 20, paddingVertical: 22, gap: 10 },
  title: { ...Font.font17, ...Font.fontBold, color: Color.textDark, textAlign: 'center' },
  message: { ...Font.font15, color: Color.text, textAlign: 'center' },
})
