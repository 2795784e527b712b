import { StatementSync } from 'node:sqlite'
import type { TestContext } from 'node:test'

/** Fails like a write of SQLite without room. */
export const failWithoutRoom = (): never => {
  throw Object.assign(new Error('database or disk is full'), { errcode: 13 })
}

/** Simulates a full disk: all writes fail until `mock.restore()`, or only the next few. */
export const fillDisk = (context: TestContext, limit?: { times: number }) =>
  context.mock.method(StatementSync.prototype, 'run', failWithoutRoom, limit)
