import { frameDone } from '#/platform/frameDone'

/*
 * Order of the work at app start. Each phase leaves the network and a slow phone's processor to the earlier ones.
 *
 * at once                  the first screen and, by `firstScreenAwaits`, its first rows
 * `await nextPaint()`      the rest of the screen: other blocks, banners, reminders
 * `afterFirstPaint(work)`  deferred until the first rows are there: modals, reports, clean-up
 * `await idle()`           CPU-heavy work: large tables, the other tabs; and pop-ups
 */

let isDrawn = false
const waiting: (() => void)[] = []

/** Called when the first screen has been painted. */
export const firstScreenDrawn = () => {
  isDrawn = true
  for (const begin of waiting.splice(0)) begin()
}

/** Timeout for the first rows: a slow connection must not block everything else. */
const ROWS_MS = 1500
let awaited: Promise<unknown> | undefined

/** Defers further work until the first screen has its main content. */
export const firstScreenAwaits = (answer: Promise<unknown>) => {
  const timeout = new Promise(done => setTimeout(done, ROWS_MS))
  const come = Promise.race([answer, timeout]).then(() => {
    if (awaited === come) awaited = undefined
  })
  awaited = come
}

/** Runs work after the first rows; at once if none are pending. */
export const afterFirstRows = (work: () => unknown) => void (awaited ? awaited.then(work) : work())

/** Resolves after the next paint. */
export const nextPaint = async () => {
  await frameDone()
  await new Promise(done => setTimeout(done))
}

/** Defers work until after the first paint. Returns the function that cancels it. */
export const afterFirstPaint = (work: () => unknown) => {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isOff = false
  const begin = () => {
    if (!isOff) timer = setTimeout(() => afterFirstRows(() => isOff || work()), 300)
  }
  if (isDrawn) begin()
  else waiting.push(begin)
  return () => {
    isOff = true
    clearTimeout(timer)
  }
}

/** Like `afterFirstPaint` with twice the delay, so that other deferred work comes first. */
export const whenIdle = (work: () => unknown) => {
  let callOff = afterFirstPaint(() => {
    callOff = afterFirstPaint(work)
  })
  return () => callOff()
}

export const idle = () => new Promise<void>(done => whenIdle(done))
