import { parentPort, workerData } from 'node:worker_threads'

/** Somebody who asks one thing after the other, in a thread of their own: what it costs them counts for nobody else. */
export interface Asking {
  address: string
  requests: { method: string; path: string; headers?: Record<string, string>; body?: string }[]
  rounds: number
}

const { address, requests, rounds }: Asking = workerData
for (let round = 0; round < rounds; round++) {
  for (const { path, ...request } of requests) await fetch(address + path, request).then(reply => reply.arrayBuffer())
}
parentPort?.close()
