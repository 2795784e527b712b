import { reaction } from 'mobx'
import { useEffect, useRef } from 'react'
import { sessionRenewals } from '#/core/state/session'

/** Loads anew what was refused, or came as for a guest, once the person goes on with a new session. */
export const useReloadOnSignIn = (load: () => void) => {
  const latest = useRef(load)
  latest.current = load
  useEffect(
    () =>
      reaction(
        () => sessionRenewals.get(),
        () => latest.current(),
      ),
    [],
  )
}
