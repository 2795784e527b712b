// How an iPhone presents layers: one at a time. What comes while another one stands or fades is refused, and not tried
// again; only what lies within a layer is presented above it.
const { createContext, createElement, useContext, useEffect, useRef, useState } = require('react')

const FADE_MS = 400
/** What the phone itself presents, a list of choices or the album, takes the same place. */
const root = { isTaken: false }
const Presenter = createContext(root)

const Modal = ({ visible = true, animationType = 'none', onShow, onDismiss, onRequestClose, children }) => {
  const presenter = useContext(Presenter)
  const [own] = useState(() => ({ isTaken: false }))
  const [isPresented, setPresented] = useState(false)
  const heard = useRef({})
  heard.current = { onShow, onDismiss }
  useEffect(() => {
    if (!visible || presenter.isTaken) return undefined
    presenter.isTaken = true
    setPresented(true)
    const shown = setTimeout(() => heard.current.onShow?.(), animationType === 'none' ? 0 : FADE_MS)
    return () => {
      clearTimeout(shown)
      const gone = () => {
        presenter.isTaken = false
        setPresented(false)
        heard.current.onDismiss?.()
      }
      setTimeout(gone, animationType === 'none' ? 0 : FADE_MS)
    }
  }, [visible, presenter, animationType])
  const layer = createElement('Modal', { onRequestClose }, children)
  return isPresented ? createElement(Presenter.Provider, { value: own }, layer) : null
}

module.exports = { __esModule: true, default: Modal, root }
