import type { viewer as phone } from './viewer'

/** What browsers show themselves; anything else they keep as a file. */
const shown = /^(application\/pdf|image\/)/

export const viewer: typeof phone = {
  async open(address, type, name = '') {
    if (shown.test(type) && window.open(address, '_blank')) return
    const link = Object.assign(document.createElement('a'), { href: address, download: name })
    link.click()
  },
}
