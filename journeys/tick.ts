import type { Page } from 'playwright-core'
import { until } from './until.ts'

/** Chooses an entry of a group that unfolds; while that still moves, it would take the press in another place. */
export const tick = async (page: Page, role: 'checkbox' | 'radio', name: string) => {
  const entry = page.getByRole(role, { name, exact: true })
  await entry.scrollIntoViewIfNeeded()
  const place = async () => JSON.stringify(await entry.boundingBox())
  await until(async () => {
    const before = await place()
    await page.waitForTimeout(250)
    return (await place()) === before
  })
  await entry.check()
}
