import { Log } from '#/core/log/Log'
import { storage } from '#/platform/storage'

const queues = new Map<string, Promise<unknown>>()

/** Lets one piece of work on a key end before the next begins, whether it succeeded or not. */
const inTurn = <Result>(key: string, work: () => Promise<Result>): Promise<Result> => {
  const turn = (queues.get(key) ?? Promise.resolve()).then(work, work)
  queues.set(key, turn)
  return turn
}

/** A record or list kept as JSON under one key of the device. Changes never overtake one another. */
export const stored = <Value>(key: string, empty: () => Value) => {
  const read = async (): Promise<Value> => {
    const text = await storage.get(key)
    if (!text) return empty()
    try {
      return JSON.parse(text) ?? empty()
    } catch (error) {
      Log.error(`${key} holds no JSON and counts as empty`, error)
      return empty()
    }
  }
  const write = (value: Value) => storage.set(key, JSON.stringify(value))

  return {
    read: () => inTurn(key, read),
    write: (value: Value) => inTurn(key, () => write(value)),
    remove: () => inTurn(key, () => storage.remove(key)),
    /** Reads, changes and writes back; answers the new value. */
    update: (change: (value: Value) => Value) =>
      inTurn(key, async () => {
        const value = change(await read())
        await write(value)
        return value
      }),
  }
}
