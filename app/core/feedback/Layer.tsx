import { useEffect, useState } from 'react'
import type { ModalProps } from 'react-native'
import { Presented, Topmost } from '#/platform/layer'
import { closeLayer, openLayer, Toasts } from './Toast'

const OwnToasts = () => {
  const [layer] = useState(() => Symbol('layer'))
  useEffect(() => {
    openLayer(layer)
    return () => closeLayer(layer)
  }, [layer])
  return <Toasts layer={layer} />
}

interface Props extends ModalProps {
  /** What it is about, for screen readers. */
  label: string
  topmost?: boolean
}

/**
 * Lies above the screens, as `Modal` does, which show through; a toast lies above it all the same. A `topmost` one also
 * lies above the others.
 */
export const Layer = ({ visible = true, topmost = false, label, children, ...props }: Props) => {
  const Frame = topmost ? Topmost : Presented
  return (
    <Frame accessibilityLabel={label} visible={visible} transparent statusBarTranslucent {...props}>
      {children}
      {visible && <OwnToasts />}
    </Frame>
  )
}
