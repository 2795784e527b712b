import type { viewer as phone } from './viewer'

/** File types that browsers display; others are downloaded. Mobile browsers may lack a PDF viewer. */
const isShown = (type: string) =>
  type.startsWith('image/') || (type === 'application/pdf' && navigator.pdfViewerEnabled !== false)

export const viewer: typeof phone = {
  async open(address, type, name = '') {
    if (isShown(type) && window.open(address, '_blank')) return
    const link = Object.assign(document.createElement('a'), { href: address, download: name })
    link.click()
  },
}
