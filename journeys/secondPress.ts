/** A second press that would not have met what the first one met. */
export interface SecondPress {
  second: string
  where: string
  what: string
  /** Milliseconds from the first press on. */
  after: number
}

/** The first one: so many were looked at. */
export interface FirstPress {
  first: string
}

declare function notePress(found: SecondPress | FirstPress): void

/**
 * Runs in the page. After each press it presses again at the same point, but stops that before the app hears of it:
 * whatever gets so far has passed the app's own guard, which hears everything first. To reach the same thing again is
 * what the person wanted, also where it shows another number by then; so is a field, which only takes the cursor.
 */
export const watchSecondPress = () => {
  const LATER = [100, 300, 600, 950]
  const TYPED = 'textarea, input:not([type=checkbox], [type=radio], [type=range])'
  const { pressable } = globalThis
  /** From then on, whoever presses the next thing that does the same means it. */
  const NEXT_MS = 350
  /** Of buttons that people press in a row, such as "删除 Excel", only what they have in common. */
  const words = (thing: Element) =>
    `${thing.role} ${(thing instanceof HTMLElement && thing.dataset.series) || pressable.nameOf(thing).replace(/\d+/g, '')}`

  interface First {
    x: number
    y: number
    at: number
    thing: Element
    /** As it read when the finger came. */
    words: string
    name: string
    where: string
    /** What stood there or lay below. */
    others: Set<Element>
  }
  let last: First | undefined

  const isSame = (thing: Element, first: First, after: number) => {
    if (words(thing) !== first.words) return false
    if (after >= NEXT_MS) return true
    // What is drawn anew by the press is still the same button; one that lay below is not.
    return thing === first.thing || (!first.thing.isConnected && !first.others.has(thing))
  }

  let isReached = false
  const pressAgain = () => {
    const first = last
    if (!first) return
    const after = Math.round(performance.now() - first.at)
    const thing = pressable.at(first.x, first.y)
    if (after > 1000 || !thing || thing.matches(TYPED) || isSame(thing, first, after)) return
    isReached = false
    const clientX = first.x
    const clientY = first.y
    const again = { bubbles: true, cancelable: true, composed: true, isPrimary: true, clientX, clientY }
    thing.dispatchEvent(new PointerEvent('pointerdown', again))
    if (!isReached) return
    last = undefined
    notePress({ second: pressable.nameOf(thing), where: first.where, what: first.name, after })
  }
  document.addEventListener(
    'pointerdown',
    press => {
      if (press.isTrusted) return
      isReached = true
      press.stopImmediatePropagation()
    },
    true,
  )
  addEventListener(
    'pointerdown',
    ({ isTrusted, clientX: x, clientY: y, target }) => {
      if (!isTrusted) return
      // Whoever is quicker than the clocks below has left their point by now.
      pressAgain()
      last = undefined
      const thing = target instanceof Element && pressable.at(x, y)
      if (!thing) return
      const first = {
        x,
        y,
        at: performance.now(),
        thing,
        words: words(thing),
        others: new Set(pressable.all()),
        name: pressable.nameOf(thing),
        where: pressable.where(),
      }
      last = first
      notePress({ first: first.name })
      for (const later of LATER) setTimeout(() => last === first && pressAgain(), later)
    },
    true,
  )
  // Whoever has moved the list means what lies there now.
  for (const kind of ['pointercancel', 'wheel']) addEventListener(kind, () => (last = undefined), true)
}
