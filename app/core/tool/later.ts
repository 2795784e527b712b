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

let awaited: Promise<unknown> = Promise.resolve()

/** The first screen stands, but shows little before this has come. */
export const firstScreenAwaits = (answer: Promise<unknown>) => {
  awaited = answer
}

/** What would keep a slow phone from drawing that for long begins after it. */
export const atLeisure = (work: () => unknown) => {
  let callOff = later(async () => {
    await awaited
    callOff = later(work)
  })
  return () => callOff()
}
