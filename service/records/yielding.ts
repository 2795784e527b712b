import { chunk } from 'es-toolkit/array/chunk'

/** For so long one request may block the others. */
const LONGEST_MS = 10

const waiting: (() => void)[] = []
const goOn = () => {
  waiting.shift()?.()
  if (waiting.length) setImmediate(goOn)
}
/** A queue: long tasks yield to the event loop in turns, so that many of them block it no longer than one. */
const turn = () =>
  new Promise<void>(go => {
    if (waiting.push(go) === 1) setImmediate(goOn)
  })

/** Goes through very many records without blocking the event loop. */
const inPieces = async <T>(all: Iterable<T>, work: (one: T) => void) => {
  if (waiting.length) await turn()
  let since = performance.now()
  for (const one of all) {
    work(one)
    if (performance.now() - since < LONGEST_MS) continue
    await turn()
    since = performance.now()
  }
}

export const sifted = async <T>(all: Iterable<T>, test: (one: T) => boolean) => {
  const found: T[] = []
  await inPieces(all, one => {
    if (test(one)) found.push(one)
  })
  return found
}

export const grouped = async <T, Key>(all: Iterable<T>, key: (one: T) => Key) => {
  const groups = new Map<Key, T[]>()
  await inPieces(all, one => {
    const name = key(one)
    const group = groups.get(name)
    if (group) group.push(one)
    else groups.set(name, [one])
  })
  return groups
}

/** What is worth most comes first; among equals, as most are, the order stays. */
export const mostFirst = async <T>(all: Iterable<T>, worth: (one: T) => number) =>
  [...(await grouped(all, worth))].sort(([a], [b]) => b - a).flatMap(([, found]) => found)

export const madeOf = async <T, Made>(all: Iterable<T>, make: (one: T) => Made) => {
  const made: Made[] = []
  await inPieces(all, one => made.push(make(one)))
  return made
}

/** One day after the other. */
export const latestFirst = async <T>(all: Iterable<T>, time: (one: T) => string) => {
  const days = [...(await grouped(all, one => time(one).slice(0, 10)))].sort(([a], [b]) => (a < b ? 1 : -1))
  return (await madeOf(days, ([, day]) => day.sort((a, b) => (time(a) < time(b) ? 1 : -1)))).flat()
}

const RUN = 1000
/** Short runs are sorted, and then merged; what is equal stays as it was. */
export const sortedBy = async <T>(all: readonly T[], order: (a: T, b: T) => number): Promise<readonly T[]> => {
  let runs = await madeOf(chunk(all, RUN), run => run.sort(order))
  while (runs.length > 1) runs = await madeOf(chunk(runs, 2), pair => pair.flat().sort(order))
  return runs[0] ?? []
}
