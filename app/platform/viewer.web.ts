import type { viewer as phone } from './viewer'

/** What the browser shows itself; anything else it keeps as a file. Those of phones may have no viewer for a PDF. */
const isShown = (type: string) =>
  type.startsWith('image/') || (type === 'application/pdf' && navigator.pdfViewerEnabled !== false)

export const viewer: typeof phone = {
  async open(address, type, name = '') {
    if (isShown(type) && window.open(address, '_blank')) return
    const link = Object.assign(document.createElement('a'), { href: address, download: name })
    link.click()
  },
}
