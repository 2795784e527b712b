import type { Page } from 'playwright-core'
import { untilStill } from './until.ts'

/** Checks an option in an expanding group, after the animation: otherwise the press would hit another one. */
export const checkOption = async (page: Page, role: 'checkbox' | 'radio', name: string) => {
  const entry = page.getByRole(role, { name, exact: true })
  await entry.scrollIntoViewIfNeeded()
  await untilStill(page, () => entry.boundingBox())
  await entry.check()
}
