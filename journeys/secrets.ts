import assert from 'node:assert/strict'
import type { Page, Request } from 'playwright-core'
import { until } from './until.ts'

/** Session, token and password in a request of the app. */
const sentIn = (request: Request) => {
  const headers = request.headers()
  return [
    headers['x-kivo-cookie']?.match(/light\.sid=([^;]+)/)?.[1],
    headers['csrf-token'],
    request.postData()?.match(/"password":"([^"]+)"/)?.[1],
  ]
}

/** Collects secrets from requests; the returned function checks that none is stored unencrypted. */
export const watchSecrets = (page: Page) => {
  const secrets = new Set<string>()
  page.on('request', request => {
    for (const secret of sentIn(request)) if (secret && secret.length > 3) secrets.add(secret)
  })

  const device = () => page.evaluate(() => JSON.stringify(localStorage))
  return async (written: string) => {
    const unencrypted = async () => {
      const found = written + (await device())
      return [...secrets].filter(secret => found.includes(secret))
    }
    // Unencrypted entries of an older version are encrypted when they are first read.
    await until(async () => !(await unencrypted()).length).catch(() => {})
    assert.deepEqual(await unencrypted(), [], 'a secret is unencrypted in the log, a report or the device storage')
  }
}
