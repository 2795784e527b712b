import type { Page } from 'playwright-core'

/** Waits for the last request of a seeker's start. */
export const startDone = (page: Page) =>
  page.waitForFunction(() => performance.getEntriesByType('resource').some(({ name }) => name.includes('unReadCount')))
