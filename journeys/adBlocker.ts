import type { BrowserContext } from 'playwright-core'
import { devtoolsOf } from './throttling.ts'

/** Ad blocker: banners, and everything that looks like them, fail to load. */
export const blockBanners = (context: BrowserContext) =>
  void context.on('page', async page => {
    const devtools = await devtoolsOf(page)
    await devtools.send('Network.enable')
    await devtools.send('Network.setBlockedURLs', { urls: ['*banner*', '*commercial*', '*advert*'] })
  })
