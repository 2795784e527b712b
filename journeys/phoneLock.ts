import type { BrowserContext, Page } from 'playwright-core'
import type { Dice } from './seededRandom.ts'

const HOUR_MS = 3_600_000

/** Runs in the page. Advances the clock, as time passes while a phone is locked. */
const advanceClock = (by: number) => {
  const clock = globalThis.Date
  const now = () => clock.now() + by
  globalThis.Date = new Proxy(clock, {
    construct: (target, given, made) => Reflect.construct(target, given.length ? given : [now()], made),
    get: (target, key) => (key === 'now' ? now : Reflect.get(target, key)),
  })
}

/** Runs in the page. */
const setHidden = (isHidden: boolean) => {
  Object.defineProperties(document, {
    hidden: { configurable: true, value: isHidden },
    visibilityState: { configurable: true, value: isHidden ? 'hidden' : 'visible' },
  })
  document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))
}

/** Number of presses until a phone is locked. */
const pressesLeft = new WeakMap<BrowserContext, number>()

/** Locks the phone for an hour at a random point of the journey; the next press unlocks it. */
export const lockLater = (context: BrowserContext, dice: Dice) =>
  void pressesLeft.set(context, Math.floor(2 + 12 * dice()))

/** Keeps the phone unlocked for the rest of the journey, for steps that must not be interrupted. */
export const keepUnlocked = (page: Page) => void pressesLeft.delete(page.context())

/** Called before each press. */
export const lockIfDue = async (page: Page) => {
  const context = page.context()
  const left = pressesLeft.get(context)
  if (left === undefined) return
  pressesLeft.set(context, left - 1)
  if (left) return
  await page.evaluate(setHidden, true)
  await Promise.all([context.addInitScript(advanceClock, HOUR_MS), page.evaluate(advanceClock, HOUR_MS)])
  await page.evaluate(setHidden, false)
}
