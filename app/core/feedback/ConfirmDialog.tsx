import { makeAutoObservable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Modal, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native'
import { type DialogAction, DialogButtons } from '#/components/DialogButtons/DialogButtons'
import { Picture } from '#/components/Picture/Picture'
import { Color, Font } from '#/core/theme'
import { os } from '#/platform/os'

/** While a dialog fades, an iPhone shows no other one. It tells when that is over; should it not, it is by then. */
const FADED = os === 'ios' ? 1000 : 0

class Dialog {
  visible = false
  /** What waits until the closed dialog is gone from the screen; nothing while none is closing. */
  private waiting?: (() => void)[]
  private timer?: ReturnType<typeof setTimeout>
  title = ''
  message = ''
  actions: DialogAction[] = []

  constructor() {
    makeAutoObservable<this, 'waiting' | 'timer'>(this, { waiting: false, timer: false }, { autoBind: true })
  }

  show(title: string, message: string, actions: DialogAction[]) {
    if (this.waiting) return void this.waiting.push(() => this.show(title, message, actions))
    this.title = title
    this.message = message
    this.actions = actions
    this.visible = true
  }

  hide() {
    if (!this.visible) return
    this.visible = false
    this.waiting = []
    this.timer = setTimeout(this.gone, FADED)
  }

  gone() {
    const { waiting = [] } = this
    clearTimeout(this.timer)
    this.waiting = undefined
    for (const next of waiting) next()
  }

  press(action: DialogAction) {
    if (!this.visible) return
    this.hide()
    this.waiting?.push(action.onPress)
  }
}
const dialog = new Dialog()

const Shown = observer(() => {
  const { width, height } = useWindowDimensions()
  const across = Math.min(width * 0.8, 360)
  const actions = dialog.actions.slice(0, 2).map(action => ({ ...action, onPress: () => dialog.press(action) }))
  return (
    <Modal visible={dialog.visible} transparent animationType="fade" statusBarTranslucent onDismiss={dialog.gone}>
      <View style={styles.mask}>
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
    </Modal>
  )
})

/** Asks one question at a time; a further `show` takes the place of what is asked. */
export const ConfirmDialog = Object.assign(Shown, { show: dialog.show, hide: dialog.hide })

const styles = StyleSheet.create({
  mask: { flex: 1, backgroundColor: Color.mask, alignItems: 'center' },
  card: { position: 'absolute', backgroundColor: Color.white, borderRadius: 5, overflow: 'hidden' },
  band: { position: 'absolute' },
  words: { paddingHorizontal: 20, paddingVertical: 22, gap: 10 },
  title: { ...Font.font17, ...Font.fontBold, color: Color.textDark, textAlign: 'center' },
  message: { ...Font.font15, color: Color.text, textAlign: 'center' },
})
