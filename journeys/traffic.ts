import { subscribe } from 'node:diagnostics_channel'
import type { Socket } from 'node:net'
import { setTimeout as pause } from 'node:timers/promises'

const lines = new Set<Socket>()
subscribe('net.server.socket', message => void lines.add((message as { socket: Socket }).socket))

/** All that the services of this process have sent so far, in KB, as it went over the line. */
const sent = () => [...lines].reduce((sum, { bytesWritten }) => sum + bytesWritten, 0) / 1024

const SILENCE_MS = 7000

/** What it makes the service send until nothing more comes, in KB. */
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
