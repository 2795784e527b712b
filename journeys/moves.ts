/** A control that moved away under the finger because of a press. */
export interface Moved {
  where: string
  /** Name of the control. */
  what: string
  moved: string[]
  /** Distance to the right and down. */
  by: string
}

declare function notePress(found: Moved): void

/** Runs in the page. Late changes count, too, such as those after a reply from the server. */
export const watchMoves = () => {
  /** Time for which a control has to stand still before a person can aim at it; a press shows that they have. */
  const AIM_MS = 250
  /** Distance in points by which fingers miss. */
  const FINGER = 12
  /** Maximum distance between two controls of a group. */
  const GAP = 20
  const { pressable } = globalThis

  interface Press {
    name: string
    where: string
    /** Expanded elements at that time. */
    open: string
    /** The control and its containers, with their sizes. */
    around: { part: Element; width: number; height: number }[]
  }
  /** Last position of a control, its list, and the scroll offsets of its containers. */
  interface Stand {
    x: number
    y: number
    /** Movements within this distance are harmless. */
    reach: [x: number, y: number]
    scrolled: number
    rows: string | undefined
  }
  interface Place {
    x: number
    y: number
    since: number
    stood?: Stand
    /** The press that has moved it. */
    cause?: Press
    /** True if it ignored presses right after the movement. */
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
  /** Rows of the surrounding list: adding, removing and sorting them may move others. */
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
  /** Expanding or collapsing an element may move others. */
  const unfolded = () =>
    [...document.querySelectorAll('[aria-expanded=true]')].map(one => pressable.nameOf(one).replace(/\d+/g, '')).join()

  /** After a removal the following elements close the gap. */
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
      // Hidden controls may reappear elsewhere.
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
        // A press within a sheet makes the person look at the page below again.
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
  // Scrolling, dragging and typing are expected to move things.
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
