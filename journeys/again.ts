import { setTimeout as pause } from 'node:timers/promises'
import type { BrowserContext, Locator, Page } from 'playwright-core'

declare global {
  /** The page's last press has reached nobody. */
  var isPressLost: boolean | undefined
}

/** Runs in the page. The app drops at its window what it takes for the second half of a double tap. */
const noteLost = () => {
  const note = (target: Window | Document, isLost: boolean) =>
    target.addEventListener('click', () => void Object.assign(globalThis, { isPressLost: isLost }), true)
  note(window, true)
  note(document, false)
}

/** Asked once for each press: a tick that is there already needs none. */
const wasLost = (page: Page) =>
  page
    .evaluate(() => {
      const { isPressLost } = globalThis
      globalThis.isPressLost = false
      return isPressLost
    })
    .catch(() => false)

/** In less time the app takes it for more of the same press. */
const AGAIN_MS = 450

const hands = new WeakSet<object>()

/** Whoever presses so quickly that nothing comes of it presses again, until it works. */
export const pressAgain = async (context: BrowserContext, page: Page) => {
  await context.addInitScript(noteLost)
  const hand: Locator = Object.getPrototypeOf(page.locator('html'))
  if (hands.has(hand)) return
  hands.add(hand)
  for (const way of ['click', 'check'] as const) {
    const press = hand[way]
    hand[way] = async function (this: Locator, options) {
      for (;;) {
        const failure: unknown = await press.call(this, options).catch(error => error)
        if (options?.trial || !(await wasLost(this.page()))) {
          if (failure) throw failure
          return
        }
        await pause(AGAIN_MS)
      }
    }
  }
}
