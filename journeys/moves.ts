/** What stood still and could be pressed, until a press moved it away from under the finger. */
export interface Moved {
  where: string
  /** What was pressed. */
  what: string
  moved: string[]
  /** Points to the right and down. */
  by: string
}

declare function notePress(found: Moved): void

/** Runs in the page. What comes late, as from the server, counts as well: the last press led to it. */
export const watchMoves = () => {
  /** So long a thing has to stand before a person can aim at it; whoever presses has done so. */
  const AIM_MS = 250
  /** Points by which fingers miss the middle. */
  const FINGER = 12
  /** Points that may lie between two of a kind. */
  const GAP = 20
  const { pressable } = globalThis

  interface Press {
    name: string
    where: string
    /** What was unfolded then. */
    open: string
    /** What it stands in, with each one's size: itself first. */
    around: { part: Element; width: number; height: number }[]
  }
  /** Where something last stood, in which list, and how far all around it was scrolled then. */
  interface Stand {
    x: number
    y: number
    /** A finger that was on its way still hits it if it goes no further. */
    reach: [x: number, y: number]
    scrolled: number
    rows: string | undefined
  }
  interface Place {
    x: number
    y: number
    since: number
    stood?: Stand
    /** What took it away from there. */
    cause?: Press
    /** It took no press right after that: one that was on its way did nothing. */
    isGuarded?: boolean
  }
  let places = new Map<Element, Place>()
  let press: Press | undefined
  let isDue = true

  const scrolledAround = (thing: Element) => {
    let sum = 0
    for (let around = thing.parentElement; around; around = around.parentElement) {
      sum += around.scrollTop + around.scrollLeft
    }
    return sum
  }
  const sizesAround = (thing: Element) => {
    const around: Press['around'] = []
    for (let part: Element | null = thing; part; part = part.parentElement) {
      const { width, height } = part.getBoundingClientRect()
      around.push({ part, width, height })
    }
    return around
  }
  /** Rows come, go and change places in a list, as in a chat; none moves while they stay the same. */
  const rowsAround = (thing: Element) => {
    const chat = thing.closest('[data-testid=messages]')
    if (chat) return chat.textContent ?? ''
    for (let row: Element | null = thing; row instanceof HTMLElement; row = row.parentElement) {
      if (row.style.position === 'absolute' && row.style.top && row.style.width) {
        return [...(row.parentElement?.children ?? [])]
          .sort((one, other) => one.getBoundingClientRect().top - other.getBoundingClientRect().top)
          .map(one => one.textContent.replace(/\d+/g, ''))
          .join()
      }
    }
    return undefined
  }
  /** A press that unfolds or folds something is meant to: it takes the room that it needs, or gives it back. */
  const unfolded = () =>
    [...document.querySelectorAll('[aria-expanded=true]')].map(one => pressable.nameOf(one).replace(/\d+/g, '')).join()

  /** Where a press takes something away, as from a list or by a strip's own cross, the others close up. */
  const closesUp = (thing: Element, [right, down]: [number, number], { around }: Press) => {
    const at = around.findIndex(({ part }) => part.isConnected)
    const removed = around[at - 1]
    const left = around[at]?.part
    if (!removed || !left?.contains(thing)) return false
    const isOneOfThem = [...left.children].some(one => one.contains(thing) && one.className === removed.part.className)
    return isOneOfThem || Math.abs(down + removed.height) < GAP || Math.abs(right + removed.width) < GAP
  }

  const look = (isPress = false) => {
    if (!isDue && !isPress) return
    isDue = false
    const now = performance.now()
    const found = new Map<Element, Place>()
    const moves = new Map<Press, Moved>()
    for (const thing of pressable.all()) {
      const { left, top, width, height } = thing.getBoundingClientRect()
      const x = left + width / 2
      const y = top + height / 2
      // What is covered, or out of sight, may stand elsewhere when it comes back.
      if (!width || !height || x < 0 || y < 0 || x > innerWidth || y > innerHeight) continue
      const before = places.get(thing)
      const isStill = !!before && Math.abs(before.x - x) < 1 && Math.abs(before.y - y) < 1
      const place: Place = isStill ? before : { x, y, since: now, stood: before?.stood, cause: before?.cause ?? press }
      found.set(thing, place)
      if (!isStill && place.stood) place.isGuarded = pressable.at(x, y) !== thing
      const { stood, cause } = place
      const [right, down] = stood ? [x - stood.x, y - stood.y] : [0, 0]
      const hasMoved = !!stood && (Math.abs(right) > stood.reach[0] || Math.abs(down) > stood.reach[1])
      if (stood && !hasMoved) {
        // A person who presses on a sheet sees the page below it anew.
        if (isPress && pressable.at(x, y) !== thing) place.stood = undefined
        continue
      }
      if (now - place.since < AIM_MS && !(isPress && (isStill || !before))) {
        isDue = true
        continue
      }
      const isReached = pressable.at(x, y) === thing
      const scrolled = scrolledAround(thing)
      const rows = rowsAround(thing)
      const reach: Stand['reach'] = [Math.min(width / 4, FINGER), Math.min(height / 4, FINGER)]
      place.stood = isReached ? { x, y, reach, scrolled, rows } : undefined
      place.cause = undefined
      if (
        !isReached ||
        !stood ||
        !cause ||
        place.isGuarded ||
        cause.open !== unfolded() ||
        closesUp(thing, [right, down], cause)
      ) {
        continue
      }
      if (rows !== stood.rows || Math.abs(right + down + scrolled - stood.scrolled) < 1) continue
      const { name: what, where } = cause
      const told = moves.get(cause) ?? { where, what, moved: [], by: `${Math.round(right)}, ${Math.round(down)}` }
      told.moved.push(pressable.nameOf(thing))
      moves.set(cause, told)
    }
    places = found
    for (const told of moves.values()) notePress(told)
  }

  const due = () => {
    isDue = true
  }
  const all = { subtree: true, childList: true, attributes: true, characterData: true }
  new MutationObserver(due).observe(document, all)
  for (const type of ['scroll', 'load', 'resize']) addEventListener(type, due, true)
  setInterval(look, 100)
  const forget = () => {
    press = undefined
  }
  // What a person scrolls, drags or writes moves other things, as it should.
  for (const type of ['wheel', 'input', 'touchmove']) addEventListener(type, forget, { capture: true, passive: true })
  addEventListener('pointermove', ({ buttons }) => void (buttons && forget()), true)
  addEventListener(
    'pointerdown',
    ({ isTrusted, clientX, clientY }) => {
      if (!isTrusted) return
      look(true)
      const thing = pressable.at(clientX, clientY)
      press = thing && {
        name: pressable.nameOf(thing),
        where: pressable.where(),
        open: unfolded(),
        around: sizesAround(thing),
      }
    },
    true,
  )
}
