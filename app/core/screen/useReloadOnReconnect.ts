import { useEffect, useRef } from 'react'
import { onReconnect } from '#/core/net/reconnect'

/** Reloads content when the connection is back. */
export const useReloadOnReconnect = (load: () => void) => {
  const latest = useRef(load)
  latest.current = load
  useEffect(() => onReconnect(() => latest.current()), [])
}
