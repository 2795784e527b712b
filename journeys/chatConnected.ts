import type { Page } from 'playwright-core'

/** Waits until the chat is connected. The app's scripts may still be loading after the page's `load` event. */
export const chatConnected = (page: Page) => page.waitForFunction(() => 'kivo' in globalThis && kivo.im.status)
