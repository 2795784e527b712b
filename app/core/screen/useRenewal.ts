import { reaction } from 'mobx'
import { useEffect, useRef } from 'react'
import { renewal } from '#/core/state/session'

/** Loads anew what was refused, or came as for a guest, once the person goes on with a new session. */
export const useRenewal = (load: () => void) => {
  const latest = useRef(load)
  latest.current = load
  useEffect(
    () =>
      reaction(
        () => renewal.get(),
        () => latest.current(),
      ),
    [],
  )
}
