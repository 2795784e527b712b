import type { EventName, Payload } from '#/core/emitter/events'
import { emitter } from '#/core/ServiceHub'

type Handler = (payload: unknown) => void

/** What a screen's model does on events of the bus. */
export type Handlers = { [Name in EventName]?: (payload: Payload<Name>) => void }

/** The open screens that want a name, the one that hears it first: the bus knows one for each. */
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

/** Hears these events until the answer is called. A name that another screen holds comes to this one when that closes. */
export const subscribe = (events: Handlers) => {
  const all = Object.entries(events) as [EventName, Handler][]
  for (const [name, handler] of all) join(name, handler)
  return () => {
    for (const [name, handler] of all) leave(name, handler)
  }
}
