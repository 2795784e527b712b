import { useEffect, useState } from 'react'
import { Modal, type ModalProps } from 'react-native'
import { closeLayer, openLayer, Toasts } from './Toast'

const OwnToasts = () => {
  const [layer] = useState(() => Symbol('layer'))
  useEffect(() => {
    openLayer(layer)
    return () => closeLayer(layer)
  }, [layer])
  return <Toasts layer={layer} />
}

/** Lies above the screens, as `Modal` does, which show through; a toast lies above it all the same. */
export const Layer = ({ visible = true, children, ...props }: ModalProps) => (
  <Modal visible={visible} transparent statusBarTranslucent {...props}>
    {children}
    {visible && <OwnToasts />}
  </Modal>
)
