import { createContext, useContext } from 'react'
import type { LeaveGuard } from '#/core/nav/leaveGuard'
import { nav } from '#/core/ServiceHub'

/** Provides the leave guard of the screen's model, if it has one. */
export const LeaveContext = createContext<{ readonly exit?: LeaveGuard }>({})

/** Handler of the header's back arrow, for every kind of header. */
export const useGoBack = () => {
  const screen = useContext(LeaveContext)
  return () => void (screen.exit ? screen.exit.leave() : nav.cancel())
}
