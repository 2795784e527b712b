/** By what a browser's translator has replaced a text. */
const standIns = new WeakMap<Node, ChildNode>()
const taken = new WeakSet<Node>()

const note = (records: readonly MutationRecord[]) => {
  for (const { removedNodes, addedNodes, previousSibling, nextSibling } of records) {
    const [text] = removedNodes
    if (!(text instanceof Text)) continue
    const standIn = [addedNodes[0], previousSibling, nextSibling].find(
      node => node instanceof HTMLElement && node.localName === 'font' && !taken.has(node),
    )
    if (!(standIn instanceof HTMLElement)) continue
    standIns.set(text, standIn)
    taken.add(standIn)
  }
}

const bringBack = (node: Node | null) => {
  if (node instanceof Text && !node.parentNode) standIns.get(node)?.replaceWith(node)
}

/**
 * Google Translate puts <font> elements in the place of texts, to which React goes on writing: rows of a list would keep
 * the former person's name, and removing a text would end the page. So a text comes back before React changes it; the
 * translator then translates it anew.
 */
export const guardTranslatedTexts = () => {
  new MutationObserver(note).observe(document, { childList: true, subtree: true })

  const { removeChild, insertBefore } = Node.prototype
  Node.prototype.removeChild = function (child) {
    bringBack(child)
    removeChild.call(this, child)
    return child
  }
  Node.prototype.insertBefore = function (child, next) {
    bringBack(next)
    insertBefore.call(this, child, next)
    return child
  }
  const nodeValue = Object.getOwnPropertyDescriptor(Node.prototype, 'nodeValue')
  Object.defineProperty(Node.prototype, 'nodeValue', {
    ...nodeValue,
    set(value) {
      bringBack(this)
      nodeValue?.set?.call(this, value)
    },
  })
}
