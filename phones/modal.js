// How an iPhone presents layers: one at a time. What comes while another one stands or fades is refused, and not tried
// again; only what lies within a layer is presented above it.
const { createContext, createElement, useContext, useEffect, useRef, useState } = require('react')

const FADE = 400
const Presenter = createContext({ isTaken: false })

const Modal = ({ visible = true, animationType = 'none', onDismiss, children }) => {
  const presenter = useContext(Presenter)
  const [own] = useState(() => ({ isTaken: false }))
  const [isPresented, setPresented] = useState(false)
  const heard = useRef(onDismiss)
  heard.current = onDismiss
  useEffect(() => {
    if (!visible || presenter.isTaken) return undefined
    presenter.isTaken = true
    setPresented(true)
    return () => {
      const gone = () => {
        presenter.isTaken = false
        setPresented(false)
        heard.current?.()
      }
      setTimeout(gone, animationType === 'none' ? 0 : FADE)
    }
  }, [visible, presenter, animationType])
  return isPresented ? createElement(Presenter.Provider, { value: own }, children) : null
}

module.exports = { __esModule: true, default: Modal }
