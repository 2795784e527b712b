/** Tools to find the pressable elements of a page. */
export interface Pressable {
  /** All pressable elements, including those on covered screens. */
  all(): Element[]
  /** Element that a press at this point would hit. */
  at(x: number, y: number): Element | undefined
  /** Accessible name. */
  nameOf(thing: Element): string
  /** Title of the shown screen. */
  where(): string
}

declare global {
  var pressable: Pressable
}

/** Runs in the page, before the code that uses it. */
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
