// Simulates modals on iOS: one at a time. Another one that opens while the first is visible or fading is silently
// dropped; only children of a modal are presented above it.
const { createContext, createElement, useContext, useEffect, useRef, useState } = require('react')

const FADE_MS = 400
/** System sheets and the album count as modals. */
const root = { isTaken: false }
const Presenter = createContext(root)

const Modal = ({ visible = true, animationType = 'none', onShow, onDismiss, onRequestClose, children }) => {
  const presenter = useContext(Presenter)
  const [own] = useState(() => ({ isTaken: false }))
  const [isPresented, setPresented] = useState(false)
  const listeners = useRef({})
  listeners.current = { onShow, onDismiss }
  useEffect(() => {
    if (!visible || presenter.isTaken) return undefined
    presenter.isTaken = true
    setPresented(true)
    const shown = setTimeout(() => listeners.current.onShow?.(), animationType === 'none' ? 0 : FADE_MS)
    return () => {
      clearTimeout(shown)
      const gone = () => {
        presenter.isTaken = false
        setPresented(false)
        listeners.current.onDismiss?.()
      }
      setTimeout(gone, animationType === 'none' ? 0 : FADE_MS)
    }
  }, [visible, presenter, animationType])
  const layer = createElement('Modal', { onRequestClose }, children)
  return isPresented ? createElement(Presenter.Provider, { value: own }, layer) : null
}

module.exports = { __esModule: true, default: Modal, root }
