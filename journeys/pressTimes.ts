import { appendFileSync } from 'node:fs'
import type { BrowserContext } from 'playwright-core'
import { muteConsole } from './throttling.ts'

export interface Press {
  /** Milliseconds from the press to the next frame. */
  took: number
  /** Name of the pressed element. */
  what: string
}

declare function notePress(press: Press): void

/** Runs in the page. Combines all events of a press, with the slowest duration. */
const observe = () => {
  // Names by event time: the element is often gone when its duration is known.
  const names = new Map<number, string>()
  for (const type of ['pointerdown', 'pointerup', 'click', 'keydown', 'keyup']) {
    addEventListener(
      type,
      ({ target, timeStamp }) => {
        if (!(target instanceof Element)) return
        const button = target.closest('[aria-label], [role], input, textarea') ?? target
        names.set(timeStamp, button.getAttribute('aria-label') || (button.textContent ?? '').slice(0, 30))
      },
      { capture: true, passive: true },
    )
  }
  const slowest = new Map<number, Press>()
  const tell = (id: number) => {
    const press = slowest.get(id)
    if (press) notePress(press)
    slowest.delete(id)
  }
  new PerformanceObserver(list => {
    for (const entry of list.getEntries() as (PerformanceEventTiming & { interactionId?: number })[]) {
      const { interactionId: id, duration: took } = entry
      if (!id) continue
      const what = `${entry.name} ${names.get(entry.startTime) ?? ''}`
      if (!slowest.has(id)) setTimeout(tell, 1000, id)
      if (took > (slowest.get(id)?.took ?? 0)) slowest.set(id, { took, what })
    }
  }).observe({ type: 'event', durationThreshold: 16, buffered: true } as PerformanceObserverInit)
}

/** Records the response times of presses in the file that PRESSES names. */
export const recordPressTimes = async (context: BrowserContext) => {
  const file = process.env.PRESSES
  if (!file) return
  await context.exposeBinding('notePress', (_, press: Press) => appendFileSync(file, `${JSON.stringify(press)}\n`))
  for (const watch of [observe, muteConsole]) await context.addInitScript(watch)
}
