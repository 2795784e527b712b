import { join, relative } from 'node:path'
import type { Page } from 'playwright-core'
import { root } from '../scripts/command.ts'

/** Where the last screens of failed journeys are kept. */
export const pictures = join(root, 'dist', 'failed')

/** Keeps a picture of each open page, tells what stands there, and adds to the failure what it needs to be understood. */
export const explain = async (failure: unknown, journey: string, pages: Page[]) => {
  const error = failure instanceof Error ? failure : new Error(String(failure))
  for (const [at, page] of pages.entries()) {
    const path = join(pictures, `${journey.replace(/\W+/g, '-')}-${at + 1}.png`)
    const isKept = await page.screenshot({ path, timeout: 10_000 }).catch(() => undefined)
    if (isKept) error.message += `\nThe screen: ${relative(root, path)}`
    const texts = await page.locator('body').ariaSnapshot().catch(String)
    console.log(`${relative(root, path)} shows:\n${texts.replace(/(?<=^.{120}).+/gm, '…')}`)
  }
  // Failures of the page itself come from no line of the journey.
  error.stack += `\n    at ${process.argv[1]}`
  return error
}
