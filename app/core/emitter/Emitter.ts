import { channel, type Subscription } from '#/platform/channel'
import type { EventName, Payload, PayloadArgs } from './events'

/** Events that the phone's host sends on the same channel and that the bus may hold. */
type HostEvent = 'agree-policy'

class Emitter {
  private readonly listenerInstance = new Map<string, Subscription>()

  /** The first handler holds the name until it is removed; a later one is not kept. */
  addListener<N extends EventName | HostEvent>(
    name: N,
    handler: (payload: N extends EventName ? Payload<N> : undefined) => void,
  ) {
    if (this.listenerInstance.has(name)) return
    this.listenerInstance.set(name, channel.listen(name, handler as (payload?: unknown) => void))
  }

  emit<N extends EventName>(name: N, ...[payload]: PayloadArgs<N>) {
    if (this.listenerInstance.has(name)) channel.send(name, payload)
  }

  removeListener(name: EventName | HostEvent) {
    this.listenerInstance.get(name)?.remove()
    this.listenerInstance.delete(name)
  }
}

export const emitter = new Emitter()
