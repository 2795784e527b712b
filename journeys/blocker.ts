import type { BrowserContext } from 'playwright-core'
import { devtoolsOf } from './slow.ts'

/** Advertisements, or what a blocker takes for them, do not load. */
export const blockBanners = (context: BrowserContext) =>
  void context.on('page', async page => {
    const devtools = await devtoolsOf(page)
    await devtools.send('Network.enable')
    await devtools.send('Network.setBlockedURLs', { urls: ['*banner*', '*commercial*', '*advert*'] })
  })
