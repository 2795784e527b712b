import type { EventName, Payload } from '#/core/emitter/events'
import { emitter } from '#/core/ServiceHub'

type Handler = (payload: unknown) => void

/** Event handlers of a screen's model, by event name. */
export type Handlers = { [Name in EventName]?: (payload: Payload<Name>) => void }

/** Handlers by event, the active screen's first: the emitter allows one listener for each name. */
const lines = new Map<EventName, Handler[]>()

const join = (name: EventName, handler: Handler) => {
  const line = lines.get(name) ?? []
  lines.set(name, [...line, handler])
  if (!line.length) emitter.addListener(name, handler)
}

const leave = (name: EventName, handler: Handler) => {
  const line = lines.get(name) ?? []
  const left = line.filter(one => one !== handler)
  lines.set(name, left)
  if (line[0] !== handler) return
  emitter.removeListener(name)
  const [next] = left
  if (next) emitter.addListener(name, next)
}

/**
 * Subscribes to events; returns the function that unsubscribes. If another screen already listens, this one takes over
 * when that closes.
 */
export const subscribe = (events: Handlers) => {
  const all = Object.entries(events) as [EventName, Handler][]
  for (const [name, handler] of all) join(name, handler)
  return () => {
    for (const [name, handler] of all) leave(name, handler)
  }
}
