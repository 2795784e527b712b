let isDrawn = false
const waiting: (() => void)[] = []

/** Says that the first screen stands before the person. */
export const firstScreenDrawn = () => {
  isDrawn = true
  for (const begin of waiting.splice(0)) begin()
}

/** What nobody waits for begins once the first screen has been drawn, however long a slow phone takes to. */
export const later = (work: () => unknown) => {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isOff = false
  const begin = () => {
    if (!isOff) timer = setTimeout(work, 300)
  }
  if (isDrawn) begin()
  else waiting.push(begin)
  return () => {
    isOff = true
    clearTimeout(timer)
  }
}

/** However slow the line is: everything else must not wait for ever. */
const PATIENCE = 1500
let awaited: Promise<unknown> = Promise.resolve()

/** The first screen stands, but says little before this has come. */
export const firstScreenAwaits = (answer: Promise<unknown>) => {
  awaited = Promise.race([answer, new Promise(done => setTimeout(done, PATIENCE))])
}

/** Begins at once, but at a start lets that go first. */
export const afterFirst = (work: () => unknown) => void awaited.then(work)

/** What would keep a slow phone from drawing that for long begins well after it. */
export const atLeisure = (work: () => unknown) => {
  let callOff = later(() =>
    afterFirst(() => {
      callOff = later(work)
    }),
  )
  return () => callOff()
}
