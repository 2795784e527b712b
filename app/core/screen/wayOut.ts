import { createContext, useContext } from 'react'
import type { Exit } from '#/core/nav/leaving'
import { nav } from '#/core/ServiceHub'

/** The screen's model, where it has a way out of its own. */
export const WayOut = createContext<{ readonly exit?: Exit }>({})

/** What the arrow in the header does, whatever kind of header the screen has. */
export const useWayOut = () => {
  const screen = useContext(WayOut)
  return () => void (screen.exit ? screen.exit.leave() : nav.cancel())
}
