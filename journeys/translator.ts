import type { BrowserContext, Page } from 'playwright-core'

/** Runs in the page. */
const replaceTexts = () => {
  const isLeft = (text: Text) =>
    !text.data.trim() ||
    !text.parentElement ||
    text.parentElement.closest('head, font, script, style, textarea, [translate=no]')
  const replace = (text: Text) => {
    if (isLeft(text)) return
    const outer = document.createElement('font')
    const inner = document.createElement('font')
    inner.textContent = text.data
    outer.append(inner)
    text.replaceWith(outer)
  }
  const replaceAll = (node: Node) => {
    if (node instanceof Text) return replace(node)
    const walker = document.createTreeWalker(node, NodeFilter.SHOW_TEXT)
    const texts: Text[] = []
    while (walker.nextNode()) if (walker.currentNode instanceof Text) texts.push(walker.currentNode)
    texts.forEach(replace)
  }
  replaceAll(document)
  new MutationObserver(changes => {
    for (const { target, addedNodes } of changes) {
      for (const node of [target, ...addedNodes]) {
        if (node.isConnected && (node instanceof Text || node !== target)) replaceAll(node)
      }
    }
  }).observe(document, { childList: true, characterData: true, subtree: true })
}

/** Simulates the browser's translation, which replaces all text nodes by its own elements, including later ones. */
export const simulateTranslator = (context: BrowserContext) => context.addInitScript(replaceTexts)
/** Begins the translation of an open page. */
export const translate = (page: Page) => page.evaluate(replaceTexts)
