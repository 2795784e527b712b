import type { Page } from 'playwright-core'
import { untilStill } from './until.ts'

/** Chooses an entry of a group that unfolds; while that still moves, it would take the press in another place. */
export const checkOption = async (page: Page, role: 'checkbox' | 'radio', name: string) => {
  const entry = page.getByRole(role, { name, exact: true })
  await entry.scrollIntoViewIfNeeded()
  await untilStill(page, () => entry.boundingBox())
  await entry.check()
}
