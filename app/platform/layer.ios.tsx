import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { createContext, useContext, useEffect, useRef, useState } from 'react'
import { Animated, Keyboard, Modal, type ModalProps, StyleSheet } from 'react-native'
import { FullWindowOverlay } from 'react-native-screens'

/** So long a layer fades at most. */
const FADING_MS = 1000
/**
 * The pause before a retry: what does not stand by then was refused, as the album, a document or a list of choices of the
 * system lies there.
 */
const RETRY_MS = 3000

/** A layer's wish to be shown: the first in line stands, or still fades once it is over. */
interface Turn {
  isOver: boolean
}
const newLine = () => observable.array<Turn>([], { deep: false })
const Line = createContext(newLine())

/**
 * A queue of layers: an iPhone presents one at a time. It refuses another one as long as the first stands or fades, though
 * React Native takes that one for shown. Only what belongs to a layer is presented above it.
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

/** Needs no turn. The keyboard, which would lie over it, goes. */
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
