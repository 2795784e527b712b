import type { Page } from 'playwright-core'
import { confirm, pressButton } from './gestures.ts'

/** Waits until a button has finished its animation. */
export const untilInPlace = (page: Page, button: string) =>
  page.getByText(button, { exact: true }).last().click({ trial: true })

/** Selects entries in the category picker that a row opens. */
export const choose = async (page: Page, row: RegExp, ...entries: string[]) => {
  await pressButton(page, row)
  for (const entry of entries) await page.getByRole('button', { name: entry, exact: true }).last().click()
  await confirm(page)
}

export const writeTexts = async (page: Page, row: RegExp, title: string, texts: string[]) => {
  await pressButton(page, row)
  for (const [at, text] of texts.entries()) await page.getByLabel(`${title} ${at + 1}`).fill(text)
  await confirm(page)
}
