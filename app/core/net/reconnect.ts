import { network } from '#/platform/network'

/** Debounce: shorter connections are useless. */
const STEADY_MS = 500
/** Throttle: in a train the connection comes and goes. */
const APART_MS = 5000

const listeners = new Set<() => unknown>()
let isThere = true
let notifiedAt = Number.NEGATIVE_INFINITY
let timer: ReturnType<typeof setTimeout> | undefined

const notify = () => {
  notifiedAt = performance.now()
  for (const listener of listeners) listener()
}

network.onChange(isThereNow => {
  const isBack = isThereNow && !isThere
  isThere = isThereNow
  if (!isThere) clearTimeout(timer)
  if (isBack) timer = setTimeout(notify, Math.max(STEADY_MS, notifiedAt + APART_MS - performance.now()))
})

/** Adds a listener for a regained connection; returns the function that removes it. */
export const onReconnect = (listener: () => unknown) => {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}
