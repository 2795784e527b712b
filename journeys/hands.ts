import type { Page } from 'playwright-core'

/** What a person reads on the screen in front, and what they press by its text. */
export const seen = (page: Page, text: string | RegExp) => page.getByText(text, { exact: true })
export const press = (page: Page, text: string | RegExp) => seen(page, text).last().click()
export const back = (page: Page) => page.getByLabel('返回').filter({ visible: true }).last().click()
