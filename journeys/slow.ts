import type { BrowserContext } from 'playwright-core'

/** So much slower than this machine a phone's processor is taken to be. */
export const SLOWER = 4

/** Runs in the page. To whoever watches it, as journeys do, each line of its log costs much; a phone has nobody who does. */
export const silence = () => void Object.assign(console, { log() {} })

const rate = Number(process.env.SLOWER ?? 1)
const latency = Number(process.env.LATE ?? 0)
/** Milliseconds that one waits for anything: this machine may be busy. */
export const PATIENCE = 60_000 * rate

/** All pages get a processor SLOWER times slower, and each answer LATE milliseconds later, where these are set. */
export const slowDown = (context: BrowserContext) => {
  if (rate === 1 && !latency) return
  context.on('page', async page => {
    const devtools = await context.newCDPSession(page)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate })
    await devtools.send('Network.enable')
    const line = { offline: false, latency, downloadThroughput: -1, uploadThroughput: -1 }
    await devtools.send('Network.emulateNetworkConditions', line)
  })
}
