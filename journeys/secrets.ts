import assert from 'node:assert/strict'
import type { Page, Request } from 'playwright-core'
import { until } from './until.ts'

/** Session, token and password, as they stand in what the app sends. */
const sentIn = (request: Request) => {
  const headers = request.headers()
  return [
    headers['x-kivo-cookie']?.match(/light\.sid=([^;]+)/)?.[1],
    headers['csrf-token'],
    request.postData()?.match(/"password":"([^"]+)"/)?.[1],
  ]
}

/** Notes what must stay secret on a phone, and tells at the end whether any of it lies about in the clear. */
export const watchSecrets = (page: Page) => {
  const secrets = new Set<string>()
  page.on('request', request => {
    for (const secret of sentIn(request)) if (secret && secret.length > 3) secrets.add(secret)
  })

  const device = () => page.evaluate(() => JSON.stringify(localStorage))
  return async (written: string) => {
    const lying = async () => {
      const found = written + (await device())
      return [...secrets].filter(secret => found.includes(secret))
    }
    // What an older version kept in the clear is protected as soon as it has been read.
    await until(async () => !(await lying()).length).catch(() => {})
    assert.deepEqual(await lying(), [], 'a secret lies in the log, a report or the store of the device')
  }
}
