import { subscribe } from 'node:diagnostics_channel'
import type { Socket } from 'node:net'
import { setTimeout as pause } from 'node:timers/promises'

const lines = new Set<Socket>()
subscribe('net.server.socket', message => void lines.add((message as { socket: Socket }).socket))

/** KB sent by all services of this process, compressed. */
const sent = () => [...lines].reduce((sum, { bytesWritten }) => sum + bytesWritten, 0) / 1024

const SILENCE_MS = 7000

/** KB sent because of `work`, until the traffic stops. */
export const traffic = async (work: () => unknown) => {
  const before = sent()
  await work()
  let last = before
  while (sent() !== last) {
    last = sent()
    await pause(SILENCE_MS)
  }
  return last - before
}
