/** Marks what takes a form, though it stands above it: the Tab key comes to it after the fields. */
export const comesLast: object = { dataSet: { last: '' } }

const isReached = (element: HTMLElement) =>
  element.tabIndex >= 0 && !element.matches(':disabled') && element.getClientRects().length > 0

/** All that the Tab key comes to on the shown screen, or on what lies above it. */
const reached = () => {
  const scope = [...document.querySelectorAll('[aria-modal=true]')].at(-1) ?? document
  return [...scope.querySelectorAll<HTMLElement>('a[href], input, textarea, [tabindex]')].filter(isReached)
}

const isField = (element: HTMLElement) => element.closest('[data-testid=fields]') !== null

/** As a person goes through a form: what takes it follows its fields, and comes before what lies at the foot. */
const inOrder = (elements: readonly HTMLElement[]) => {
  const last = elements.filter(element => element.closest('[data-last]'))
  const others = elements.filter(element => !last.includes(element))
  const end = others.findLastIndex(isField)
  return last.length ? others.toSpliced(end < 0 ? others.length : end + 1, 0, ...last) : others
}

/** What lies beside a sheet closes it, and would be pressed unseen: a sheet opens with the focus there. */
const isBesideSheet = (element: Element) =>
  element.matches('[aria-modal=true] [tabindex="-1"]') && !element.closest('[tabindex="0"]')

const MOST_KNOWN = 30

/** Leads the focus of the keyboard where a browser would lose it, or lead it out of a form that is not taken yet. */
export const orderTabs = () => {
  /** What had the focus, the latest first: whoever comes back to a screen goes on from there. */
  let known: readonly HTMLElement[] = []
  addEventListener('focusin', ({ target }) => {
    if (!(target instanceof HTMLElement)) return
    if (isBesideSheet(target)) reached()[0]?.focus()
    else known = [target, ...known.filter(other => other !== target)].slice(0, MOST_KNOWN)
  })
  const onKey = (event: KeyboardEvent) => {
    if (event.key !== 'Tab' || event.ctrlKey || event.altKey || event.metaKey) return
    document.documentElement.dataset.tab = ''
    const elements = reached()
    const { activeElement } = document
    const from = elements.find(element => element === activeElement) ?? known.find(one => elements.includes(one))
    const step = event.shiftKey ? -1 : 1
    if (!from && event.shiftKey) return
    const next = (order: readonly HTMLElement[]) => from && order[order.indexOf(from) + step]
    // On a screen where nothing has had the focus yet, the first field comes: a browser might leave the page.
    const meant = from ? next(inOrder(elements)) : (elements.find(isField) ?? elements[0])
    if (!meant || (from === activeElement && meant === next(elements))) return
    event.preventDefault()
    meant.focus()
    if (meant instanceof HTMLInputElement) meant.select()
  }
  // React Native's fields keep their keys to themselves.
  addEventListener('keydown', onKey, true)
}
