import type { Page } from 'playwright-core'

/** As Google Translate does: its own elements take the place of all texts, also of those that come later. */
export const translate = (page: Page) =>
  page.evaluate(() => {
    const replace = (root: Node) => {
      const walker = document.createTreeWalker(root, NodeFilter.SHOW_TEXT)
      const texts: Text[] = []
      for (let text = walker.nextNode(); text; text = walker.nextNode())
        if (text instanceof Text && text.data.trim() && !text.parentElement?.closest('font')) texts.push(text)
      for (const text of texts) {
        const font = document.createElement('font')
        font.append(text.data)
        text.replaceWith(font)
      }
    }
    replace(document.body)
    new MutationObserver(records => {
      for (const { target } of records) if (target.isConnected) replace(target.parentNode ?? target)
    }).observe(document.body, { childList: true, characterData: true, subtree: true })
  })
