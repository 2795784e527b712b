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

/** Pages that hold tabs have no title. */
const title = () =>
  [...document.querySelectorAll('[role=navigation]')].some(isSeen)
    ? undefined
    : [...document.querySelectorAll<HTMLElement>('[role=heading]')].find(isSeen)

const RETRY_MS = 200
const MOST_TRIES = 10

/**
 * Once another page shows, the browser's focus is nowhere, and a screen reader would begin at the top without a word:
 * it goes on where the person was, or at the title of a new page, which may still load or lie below a dialog.
 */
export const resumeFocus = () => {
  let tries = 0
  const timer = setInterval(() => {
    const isCovered = document.querySelector('[aria-modal=true]') !== null
    const isTaken = document.activeElement !== document.body
    const place = isCovered || isTaken ? undefined : (withoutKeyboard(lastFocused(isSeen)) ?? title())
    if (place && !place.hasAttribute('tabindex')) place.tabIndex = -1
    place?.focus({ preventScroll: true })
    if (place || (isTaken && !isCovered) || ++tries === MOST_TRIES) clearInterval(timer)
  }, RETRY_MS)
  return () => clearInterval(timer)
}
