/** A second press that would hit another element than the first. */
export interface SecondPress {
  second: string
  where: string
  what: string
  /** Milliseconds since the first press. */
  after: number
}

/** A first press, to count all checked ones. */
export interface FirstPress {
  first: string
}

declare function notePress(found: SecondPress | FirstPress): void

/**
 * Runs in the page. Repeats each press at the same point, and stops it after the app's own guard, before it has an
 * effect. Hitting the same control again is fine, even if its number has changed; so is a text field, which only gets
 * the focus.
 */
export const watchSecondPress = () => {
  const LATER = [100, 300, 600, 950]
  const TYPED = 'textarea, input:not([type=checkbox], [type=radio], [type=range])'
  const { pressable } = globalThis
  /** Time after which a press on the next equal control is deliberate. */
  const NEXT_MS = 350
  /** Series of a control; otherwise its name. */
  const words = (thing: Element) =>
    `${thing.role} ${(thing instanceof HTMLElement && thing.dataset.series) || pressable.nameOf(thing).replace(/\d+/g, '')}`

  interface First {
    x: number
    y: number
    at: number
    thing: Element
    /** Text at the time of the press. */
    words: string
    name: string
    where: string
    /** Elements at that point at that time, including covered ones. */
    others: Set<Element>
  }
  let last: First | undefined

  const isSame = (thing: Element, first: First, after: number) => {
    if (words(thing) !== first.words) return false
    if (after >= NEXT_MS) return true
    // A re-rendered control is the same one; one that was covered is not.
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
      // Checks the former point once more: this press may have come before the timers below.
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
  // After a scroll the next press is deliberate.
  for (const kind of ['pointercancel', 'wheel']) addEventListener(kind, () => (last = undefined), true)
}
