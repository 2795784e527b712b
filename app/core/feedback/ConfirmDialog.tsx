import { makeAutoObservable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Modal, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native'
import { Picture } from '#/components/Picture/Picture'
import { Color, Font } from '#/core/theme'

export interface DialogAction {
  text: string
  onPress: () => void
}

class Dialog {
  visible = false
  title = ''
  message = ''
  actions: DialogAction[] = []

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  show(title: string, message: string, actions: DialogAction[]) {
    this.title = title
    this.message = message
    this.actions = actions
    this.visible = true
  }

  hide() {
    this.visible = false
  }

  press(action: DialogAction) {
    this.hide()
    // The action may open the next dialog: the closed one has to be gone from the screen first.
    setTimeout(action.onPress)
  }
}
const dialog = new Dialog()

const Shown = observer(() => {
  const { width, height } = useWindowDimensions()
  const actions = dialog.actions.slice(0, 2)
  return (
    <Modal visible={dialog.visible} transparent animationType="fade" statusBarTranslucent>
      <View style={styles.mask}>
        <View
          accessibilityRole="alert"
          style={[styles.card, { width: width * 0.8, top: height * 0.4 }]}
          testID="dialog"
        >
          <Picture name="bg_modal" width={width * 0.8} style={styles.band} />
          <View style={styles.words}>
            <Text style={styles.title}>{dialog.title}</Text>
            <Text style={styles.message}>{dialog.message}</Text>
          </View>
          <View style={styles.buttons}>
            {actions.map((action, at) => (
              <Pressable
                key={action.text}
                accessibilityRole="button"
                onPress={() => dialog.press(action)}
                style={({ pressed }) => [styles.button, at > 0 && styles.second, pressed && styles.pressed]}
              >
                <Text style={[Font.font16, { color: at > 0 ? Color.primary : Color.textLight }]}>{action.text}</Text>
              </Pressable>
            ))}
          </View>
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
  buttons: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: Color.line },
  button: { flex: 1, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  second: { borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: Color.line },
  pressed: { backgroundColor: Color.lineDark },
})
