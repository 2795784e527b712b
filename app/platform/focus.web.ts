const MOST_KNOWN = 100

/** What had the focus, the latest first: whoever comes back to a screen goes on from there. */
let known: readonly HTMLElement[] = []

export const noteFocus = (element: HTMLElement) => {
  known = [element, ...known.filter(other => other !== element && other.isConnected)].slice(0, MOST_KNOWN)
}
export const lastFocused = (isMeant: (element: HTMLElement) => boolean) => known.find(isMeant)

export const isSeen = (element: Element) => element.getClientRects().length > 0

/** A field would open a phone's keyboard: the focus goes to what it stands in. */
const withoutKeyboard = (element?: HTMLElement) =>
  element?.matches('input, textarea') ? (element.parentElement ?? undefined) : element

const firstSeen = (kind: string) => [...document.querySelectorAll<HTMLElement>(kind)].find(isSeen)

/** Where a new page begins: one that holds tabs has no title, and neither have some that have not loaded yet. */
const beginning = (mayComeYet: boolean) => {
  if (firstSeen('[role=navigation]')) return undefined
  const title = firstSeen('[role=heading]')
  // Not the button itself: nobody has chosen it for the Enter key.
  return title ?? (mayComeYet ? undefined : firstSeen('[tabindex="0"]')?.parentElement)
}

const RETRY_MS = 200
const MOST_TRIES = 5

/**
 * Once another page shows, the browser's focus is nowhere, and a screen reader would begin at the top without a word:
 * it goes on where the person was, or at the title of a new page, which may still load or lie below a dialog.
 */
export const resumeFocus = () => {
  let tries = 0
  const timer = setInterval(() => {
    tries++
    if (document.querySelector('[aria-modal=true]')) return
    const place =
      document.activeElement === document.body
        ? (withoutKeyboard(lastFocused(isSeen)) ?? beginning(tries < MOST_TRIES))
        : undefined
    if (place && !place.hasAttribute('tabindex')) place.tabIndex = -1
    place?.focus({ preventScroll: true })
    if (place || tries >= MOST_TRIES || document.activeElement !== document.body) clearInterval(timer)
  }, RETRY_MS)
  return () => clearInterval(timer)
}
