/** Original text nodes and their replacements by the browser's translation. */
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
 * Google Translate replaces text nodes by <font> elements, while React keeps updating the originals: rows would show a
 * former person's name, and removing a text would crash. So the original is restored before React changes it; the
 * browser then translates it again.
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
