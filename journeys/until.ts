import { deepEqual } from 'node:assert/strict'
import { setTimeout as pause } from 'node:timers/promises'
import { isDeepStrictEqual } from 'node:util'
import type { Page } from 'playwright-core'
import { TIMEOUT_MS } from './slow.ts'

/** Asks until the answer suits, or for as long as one waits for anything; the last answer. */
const ask = async <Answer>(question: () => Answer | Promise<Answer>, suits: (answer: Answer) => boolean) => {
  for (const from = Date.now(); ; await pause(50)) {
    const answer = await question()
    if (suits(answer) || Date.now() - from > TIMEOUT_MS) return answer
  }
}

/** Waits for what only a question to the page or the service can tell. */
export const until = async (holds: () => unknown) => {
  const answer = await ask(holds, Boolean)
  if (!answer) throw new Error(`This has not come true, but stayed ${answer}: ${holds}`)
}

/** Waits until a question has this answer; the failure shows what was there instead. */
export const untilEqual = async <Answer>(question: () => Answer | Promise<Answer>, wanted: Answer) =>
  deepEqual(await ask(question, answer => isDeepStrictEqual(answer, wanted)), wanted)

/** The page has drawn a picture, and has nothing more to do at the moment. One that stands still may get no further frame. */
const leisure = () =>
  new Promise(done => {
    requestAnimationFrame(() => requestIdleCallback(done))
    setTimeout(done, 5000)
  })

/** Waits until something stays as it is while the page has time to change it. */
export const untilStill = async (page: Page, measure: () => unknown) => {
  let last: unknown
  for (let now = await measure(); !isDeepStrictEqual(now, last); now = await measure()) {
    last = now
    await page.evaluate(leisure)
  }
}
