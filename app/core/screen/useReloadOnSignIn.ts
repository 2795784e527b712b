import { reaction } from 'mobx'
import { useEffect, useRef } from 'react'
import { sessionRenewals } from '#/core/state/session'

/** Reloads content after a new sign-in, if it was refused or loaded as for a guest. */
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
