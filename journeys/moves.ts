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
  const { pressable } = globalThis

  interface Press {
    name: string
    where: string
    thing: Element
    isOpen: string | null
  }
  interface Place {
    x: number
    y: number
    since: number
    /** Where it last stood, and how far the lists around it were scrolled then. */
    stood?: { x: number; y: number; scrolled: number }
    /** What took it away from there. */
    cause?: Press
  }
  let places = new Map<Element, Place>()
  let press: Press | undefined
  let isDue = true

  const scrolledAround = (thing: Element) => {
    let sum = 0
    for (let around = thing.parentElement; around; around = around.parentElement)
      sum += around.scrollTop + around.scrollLeft
    return sum
  }
  /** What unfolds below its own head was pressed for that. */
  const isUnfolded = (thing: Element, { thing: head, isOpen }: Press) =>
    head.ariaExpanded !== isOpen && !!(head.compareDocumentPosition(thing) & Node.DOCUMENT_POSITION_FOLLOWING)

  const look = (isPress = false) => {
    if (!isDue && !isPress) return
    isDue = false
    const now = performance.now()
    const found = new Map<Element, Place>()
    const moves = new Map<Press, Moved>()
    for (const thing of pressable.all()) {
      const { left, top, width, height } = thing.getBoundingClientRect()
      const [x, y] = [left + width / 2, top + height / 2]
      // What is covered, or out of sight, may stand elsewhere when it comes back.
      if (!width || !height || x < 0 || y < 0 || x > innerWidth || y > innerHeight) continue
      const before = places.get(thing)
      const isStill = !!before && Math.abs(before.x - x) < 1 && Math.abs(before.y - y) < 1
      const place: Place = isStill ? before : { x, y, since: now, stood: before?.stood, cause: before?.cause ?? press }
      found.set(thing, place)
      const { stood, cause } = place
      const [right, down] = stood ? [x - stood.x, y - stood.y] : [0, 0]
      const hasMoved = Math.abs(right) + Math.abs(down) >= 1
      if (stood && !hasMoved) continue
      if (now - place.since < AIM_MS && !(isPress && (isStill || !before))) {
        isDue = true
        continue
      }
      const isReached = pressable.at(x, y) === thing
      const scrolled = scrolledAround(thing)
      place.stood = isReached ? { x, y, scrolled } : undefined
      place.cause = undefined
      if (!isReached || !stood || !cause || isUnfolded(thing, cause)) continue
      if (Math.abs(right + down + scrolled - stood.scrolled) < 1) continue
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
        ...{ name: pressable.nameOf(thing), where: pressable.where() },
        ...{ thing, isOpen: thing.ariaExpanded },
      }
    },
    true,
  )
}
