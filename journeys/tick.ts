import type { Page } from 'playwright-core'

/** Chooses an entry of a group that unfolds; while that still moves, it would take the press in another place. */
export const tick = async (page: Page, role: 'checkbox' | 'radio', name: string) => {
  const entry = page.getByRole(role, { name, exact: true })
  await entry.scrollIntoViewIfNeeded()
  for (let was = ''; ; ) {
    const place = JSON.stringify(await entry.boundingBox())
    if (place === was) break
    was = place
    await page.waitForTimeout(250)
  }
  await entry.check()
}
