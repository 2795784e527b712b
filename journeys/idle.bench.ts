import type { Page } from 'playwright-core'
import type { Bench } from '../scripts/bench.ts'
import { slowPhone } from './slowPhone.ts'

declare let fired: number

/** Runs in the page: counts the callbacks of timers and animation frames. */
const countTimers = () => {
  const page = globalThis as typeof globalThis & { fired: number }
  page.fired = 0
  const counted = <Begin extends typeof setTimeout | typeof setInterval | typeof requestAnimationFrame>(begin: Begin) =>
    new Proxy(begin, {
      apply(_, __, [work, ...rest]) {
        const counting = (...args: unknown[]) => {
          page.fired++
          work(...args)
        }
        return Reflect.apply(begin, page, [counting, ...rest])
      },
    })
  page.setTimeout = counted(page.setTimeout)
  page.setInterval = counted(page.setInterval)
  page.requestAnimationFrame = counted(page.requestAnimationFrame)
}

const WATCHED_MS = 5000
const TRIES = 8

/** Measures activity on an idle page. The heartbeat runs now and then, so the quietest period counts. */
const restless = async (page: Page) => {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable')
  const count = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics')
    const styles = metrics.find(({ name }) => name === 'RecalcStyleCount')?.value ?? 0
    return { styles, timers: await page.evaluate(() => fired) }
  }
  let least = { styles: Number.POSITIVE_INFINITY, timers: Number.POSITIVE_INFINITY }
  for (let at = 0; at < TRIES && least.styles + least.timers > 0; at++) {
    const before = await count()
    await page.waitForTimeout(WATCHED_MS)
    const { styles, timers } = await count()
    const moved = { styles: styles - before.styles, timers: timers - before.timers }
    if (moved.styles + moved.timers < least.styles + least.timers) least = moved
  }
  // Even stopped animations cost the browser time when anything else moves.
  const animations = await page.evaluate(() => document.getAnimations().length)
  return { ...least, animations }
}

const tabs = {
  seeker: ['首页', '求职', '人脉', '消息', '个人'],
  recruiter: ['招聘', 'IT協力', '消息', '个人'],
} as const

/** Measures the activity of idle tabs. */
export default async ({ figure }: Bench) => {
  const all = { styles: 0, timers: 0, animations: 0 }
  for (const whose of ['seeker', 'recruiter'] as const) {
    const { page, service, stop } = await slowPhone(whose, false)
    // Several banners form a carousel.
    for (const banner of service.store.all('banner')) service.store.remove('banner', banner)
    await page.addInitScript(countTimers)
    await page.reload()
    for (const tab of tabs[whose]) {
      // The name of a tab with a badge goes on after a comma.
      const name = new RegExp(`^${tab}(，|$)`)
      await page.getByRole('tab', { name }).last().click()
      const moved = await restless(page)
      for (const [what, count] of Object.entries(moved)) {
        all[what as keyof typeof all] += count
        if (count) console.log(`    ${whose}, ${tab}: ${count} ${what}`)
      }
    }
    await stop()
  }
  figure(`timers that fire on nine idle tabs in ${WATCHED_MS / 1000} s`, all.timers, '', 1)
  figure('style recalculations in this time', all.styles, '', 1)
  figure('animations, including paused ones', all.animations, '', 1)
}
