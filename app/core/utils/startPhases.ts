/*
 * What a start does when. Each step leaves the line and a slow phone's processor to those before it.
 *
 *   at once            the first screen and, by `firstScreenAwaits`, the rows that it is opened for
 *   `await drawn()`    what else the screen shows: its other blocks, banners, reminders
 *   `afterFirstPaint(work)`      deferred until the first rows have come: what lies over the screens, reports, tidying up
 *   `await leisure()`  what would keep the processor busy: large tables, the other tabs; and pop-ups
 */

let isDrawn = false
const waiting: (() => void)[] = []

/** Says that the first screen stands before the person. */
export const firstScreenDrawn = () => {
  isDrawn = true
  for (const begin of waiting.splice(0)) begin()
}

/** The timeout for these rows: on a slow line all else must not wait for ever. */
const ROWS_MS = 1500
let awaited: Promise<unknown> | undefined

/** The first screen stands, but says little before this has come. */
export const firstScreenAwaits = (answer: Promise<unknown>) => {
  const timeout = new Promise(done => setTimeout(done, ROWS_MS))
  const come = Promise.race([answer, timeout]).then(() => {
    if (awaited === come) awaited = undefined
  })
  awaited = come
}

/** Runs the work once the first rows have come; at once where none are on their way. */
export const afterFirstRows = (work: () => unknown) => void (awaited ? awaited.then(work) : work())

/** Settles once the picture that is about to come stands before the person. */
export const nextPaint = async () => {
  // A picture is seen when the frame after it begins.
  await new Promise(requestAnimationFrame)
  await new Promise(requestAnimationFrame)
  await new Promise(done => setTimeout(done))
}

/**
 * Defers what nobody waits for until the first screen has been drawn, however long a slow phone takes to. Answers what
 * calls it off.
 */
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

/** The same, for as long again. */
export const whenIdle = (work: () => unknown) => {
  let callOff = afterFirstPaint(() => {
    callOff = afterFirstPaint(work)
  })
  return () => callOff()
}

export const idle = () => new Promise<void>(done => whenIdle(done))
