import { type ReactNode, useEffect, useState } from 'react'
import { type ModalProps, StyleSheet, View } from 'react-native'
import { QueuedModal, TopmostModal } from '#/platform/layer'
import { registerModal, Toasts, unregisterModal } from './Toast'
import { logsEarlyPress, usePressReady } from './usePressReady'

const OwnToasts = ({ isAdvert }: Pick<Props, 'isAdvert'>) => {
  const [layer] = useState(() => Symbol('layer'))
  useEffect(() => {
    registerModal(layer, isAdvert)
    return () => unregisterModal(layer)
  }, [layer, isAdvert])
  return <Toasts layer={layer} />
}

/** What has only just come up takes no press: the finger was on its way to something else. What fades lets it through. */
const Content = ({ shown, children }: { shown: string | false; children: ReactNode }) => {
  const isSettled = usePressReady(shown)
  const pointerEvents = shown === false ? 'none' : isSettled ? 'auto' : 'box-only'
  return (
    <View {...(!isSettled && logsEarlyPress)} testID="layer" style={[styles.content, { pointerEvents }]}>
      {children}
    </View>
  )
}

interface Props extends ModalProps {
  /** What it is about, for screen readers. */
  label: string
  /** What it asks, where another question may take its place. */
  question?: string
  topmost?: boolean
  /** Nothing in it waits for an answer. */
  isAdvert?: boolean
}

/**
 * Lies above the screens, as `Modal` does, which show through; a toast lies above it all the same. A `topmost` one also
 * lies above the others.
 */
export const AppModal = ({
  visible = true,
  topmost = false,
  label,
  question = label,
  isAdvert,
  children,
  ...props
}: Props) => {
  const Frame = topmost ? TopmostModal : QueuedModal
  return (
    <Frame accessibilityLabel={label} visible={visible} transparent statusBarTranslucent {...props}>
      <Content key={question} shown={visible && question}>
        {children}
      </Content>
      {visible && <OwnToasts isAdvert={isAdvert} />}
    </Frame>
  )
}

const styles = StyleSheet.create({ content: { flex: 1 } })
