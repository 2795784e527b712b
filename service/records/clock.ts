let last = Number.NaN
let text = ''

/** This moment, as records name it; lists compare it with each of theirs. */
export const now = () => {
  const time = Date.now()
  if (time !== last) text = new Date(time).toISOString()
  last = time
  return text
}
