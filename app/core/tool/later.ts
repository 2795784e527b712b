let isDrawn = false
const waiting: (() => void)[] = []

/** Says that the first screen stands before the person. */
export const firstScreenDrawn = () => {
  isDrawn = true
  for (const begin of waiting.splice(0)) begin()
}

/** However slow the line is: everything else must not wait for ever. */
const PATIENCE = 1500
let awaited: Promise<unknown> | undefined

/** The first screen stands, but says little before this has come. */
export const firstScreenAwaits = (answer: Promise<unknown>) => {
  const patience = new Promise(done => setTimeout(done, PATIENCE))
  const come = Promise.race([answer, patience]).then(() => {
    if (awaited === come) awaited = undefined
  })
  awaited = come
}

/** Begins at once, but at a start lets that go first. */
export const afterFirst = (work: () => unknown) => void (awaited ? awaited.then(work) : work())

/** Settles once the picture that is about to come stands before the person. */
export const drawn = async () => {
  // A picture is seen when the frame after it begins.
  await new Promise(requestAnimationFrame)
  await new Promise(requestAnimationFrame)
  await new Promise(done => setTimeout(done))
}

/** What nobody waits for begins once the first screen has been drawn, however long a slow phone takes to. */
export const later = (work: () => unknown) => {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isOff = false
  const begin = () => {
    if (!isOff) timer = setTimeout(() => afterFirst(() => isOff || work()), 300)
  }
  if (isDrawn) begin()
  else waiting.push(begin)
  return () => {
    isOff = true
    clearTimeout(timer)
  }
}

/** What would keep a slow phone from drawing that for long begins well after it. */
export const atLeisure = (work: () => unknown) => {
  let callOff = later(() => {
    callOff = later(work)
  })
  return () => callOff()
}
