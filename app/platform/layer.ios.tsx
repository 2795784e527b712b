import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { createContext, useContext, useEffect, useRef, useState } from 'react'
import { Animated, Keyboard, Modal, type ModalProps, StyleSheet } from 'react-native'
import { FullWindowOverlay } from 'react-native-screens'

/** Maximum duration of a modal's fade. */
const FADING_MS = 1000
/** Retry delay: iOS refuses a modal while the system shows an album, a document or a sheet. */
const RETRY_MS = 3000

/** Entry of the queue. The first one is visible, or still fading out. */
interface Turn {
  isOver: boolean
}
const newLine = () => observable.array<Turn>([], { deep: false })
const Line = createContext(newLine())

/**
 * A queue of modals. iOS presents one at a time: it silently drops another one while the first is visible or fading,
 * although React Native considers it shown. Only children of a modal are presented above it.
 */
export const QueuedModal = observer(({ visible = true, onShow, onDismiss, children, ...props }: ModalProps) => {
  const line = useContext(Line)
  const [own] = useState(newLine)
  const [turn, setTurn] = useState<Turn>()
  const fades = (props.animationType ?? 'none') !== 'none'
  useEffect(() => {
    if (!visible) return undefined
    const mine = { isOver: false }
    line.push(mine)
    setTurn(mine)
    return () => {
      const leave = () => line.remove(mine)
      mine.isOver = true
      if (line[0] === mine) setTimeout(leave, fades ? FADING_MS : 0)
      else leave()
    }
  }, [visible, line, fades])
  const isDue = visible && !!turn && line[0] === turn
  const [tries, setTries] = useState(0)
  const stands = useRef(false)
  useEffect(() => {
    stands.current = false
    if (!isDue) return undefined
    const again = setInterval(() => stands.current || setTries(count => count + 1), RETRY_MS)
    return () => clearInterval(again)
  }, [isDue])
  const gone = () => {
    if (line[0]?.isOver) line.shift()
    onDismiss?.()
  }
  return (
    <Modal
      key={tries}
      {...props}
      visible={isDue}
      onShow={event => {
        stands.current = true
        onShow?.(event)
      }}
      onDismiss={gone}
    >
      <Line value={own}>{children}</Line>
    </Modal>
  )
})

/** Bypasses the queue, and closes the keyboard, which would cover it. */
export const TopmostModal = ({ visible = true, children }: ModalProps) => {
  const [shown] = useState(() => new Animated.Value(0))
  useEffect(() => {
    if (!visible) return undefined
    Keyboard.dismiss()
    Animated.timing(shown, { toValue: 1, duration: 150, useNativeDriver: true }).start()
    return () => shown.setValue(0)
  }, [visible, shown])
  if (!visible) return null
  return (
    <FullWindowOverlay>
      <Animated.View style={[StyleSheet.absoluteFill, { opacity: shown }]}>{children}</Animated.View>
    </FullWindowOverlay>
  )
}
