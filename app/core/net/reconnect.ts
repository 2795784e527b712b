import { network } from '#/platform/network'

/** Debounce: a line that is gone again within that time was of no use. */
const STEADY_MS = 500
/** Throttle: in a train it comes and goes. */
const APART_MS = 5000

const listeners = new Set<() => unknown>()
let isThere = true
let toldAt = Number.NEGATIVE_INFINITY
let timer: ReturnType<typeof setTimeout> | undefined

const tell = () => {
  toldAt = performance.now()
  for (const heard of listeners) heard()
}

// A phone also tells of changes that are none, such as a weaker signal.
network.onChange(isThereNow => {
  const isBack = isThereNow && !isThere
  isThere = isThereNow
  if (!isThere) clearTimeout(timer)
  if (isBack) timer = setTimeout(tell, Math.max(STEADY_MS, toldAt + APART_MS - performance.now()))
})

/** Tells when there is a line again: what was opened without one may come now. Answers how to stop that. */
export const onReconnect = (heard: () => unknown) => {
  listeners.add(heard)
  return () => void listeners.delete(heard)
}
