import { parentPort, workerData } from 'node:worker_threads'

/** A client in a worker thread of its own, so that its processor time does not count for the service. */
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
