import { createContext, useContext } from 'react'
import type { LeaveGuard } from '#/core/nav/leaveGuard'
import { nav } from '#/core/ServiceHub'

/** The screen's model, where it has a way out of its own. */
export const LeaveContext = createContext<{ readonly exit?: LeaveGuard }>({})

/** What the arrow in the header does, whatever kind of header the screen has. */
export const useGoBack = () => {
  const screen = useContext(LeaveContext)
  return () => void (screen.exit ? screen.exit.leave() : nav.cancel())
}
