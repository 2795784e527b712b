import { appendFileSync } from 'node:fs'
import type { BrowserContext } from 'playwright-core'
import { type Moved, watchMoves } from './moves.ts'
import { tellPressable } from './pressable.ts'
import { type FirstPress, type SecondPress, watchSecondPress } from './secondPress.ts'
import { isSlow, silence } from './slow.ts'

export interface Press {
  /** Milliseconds from the press to the next frame. */
  took: number
  /** Name of the pressed element. */
  what: string
}

export type Noted = Press | FirstPress | SecondPress | Moved

declare function notePress(noted: Noted): void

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
  const slowest = new Map<number, { took: number; what: string }>()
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

/**
 * If PRESSES names a file, records the response times of presses there on a slow phone; on a fast one it records what a
 * hasty second press would hit.
 */
export const watchPresses = async (context: BrowserContext) => {
  const file = process.env.PRESSES
  if (!file) return
  await context.exposeBinding('notePress', (_, noted: Noted) => appendFileSync(file, `${JSON.stringify(noted)}\n`))
  const watches = isSlow ? [observe] : [tellPressable, watchSecondPress, watchMoves]
  for (const watch of [...watches, silence]) await context.addInitScript(watch)
}
