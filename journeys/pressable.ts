/** What a page tells of the things on it that can be pressed. */
export interface Pressable {
  /** All that can be pressed, also on screens that are covered. */
  all(): Element[]
  /** What a press at this point would reach. */
  at(x: number, y: number): Element | undefined
  /** What a person calls it. */
  nameOf(thing: Element): string
  /** The heading of the screen in front. */
  where(): string
}

declare global {
  var pressable: Pressable
}

/** Runs in the page, before what asks for it. */
export const tellPressable = () => {
  const live = ['[data-press]', '[tabindex="0"]', 'input', 'textarea', 'a[href]']
    .map(kind => `${kind}:not([aria-disabled=true], [type=file])`)
    .join()
  globalThis.pressable = {
    all: () => [...document.querySelectorAll(live)],
    at: (x, y) => document.elementFromPoint(x, y)?.closest(live) ?? undefined,
    nameOf: thing =>
      (thing.ariaLabel || thing.textContent || thing.getAttribute('placeholder') || thing.role || thing.tagName)
        .trim()
        .slice(0, 30),
    where: () =>
      [...document.querySelectorAll('[role=heading], h1')].find(one => one.checkVisibility())?.textContent ?? '',
  }
}
