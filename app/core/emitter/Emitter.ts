import { channel, type Subscription } from '#/platform/channel'
import type { EventName, Payload, PayloadArgs } from './events'

/** Events of the phone's host on the same channel. */
type HostEvent = 'agree-policy'

class Emitter {
  private readonly listenerInstance = new Map<string, Subscription>()

  /** One listener per name: the first one stays until it is removed, later ones are ignored. */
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
