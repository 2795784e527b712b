import type { Element } from '../phone'
import { type Drawn, layOut } from './layOut'

/** Last reported layout of each view, and content size of each list. */
const told = new WeakMap<Element, string>()
const tellsAnew = (element: Element, what: string) => {
  if (told.get(element) === what) return false
  told.set(element, what)
  return true
}

const tellLayout = ({ element, children, ...box }: Drawn, { x, y }: { x: number; y: number }): boolean => {
  const { onLayout, onContentSizeChange } = element.props
  const layout = { x: box.x - x, y: box.y - y, width: box.width, height: box.height }
  let isNews = false
  if (onLayout && tellsAnew(element, Object.values(layout).join())) {
    // Like React Native, clears the event when the listener returns: reading it after an `await` finds no view.
    const event = { nativeEvent: { layout }, persist() {}, currentTarget: element }
    onLayout(event)
    Object.assign(event, { currentTarget: null })
    isNews = true
  }
  const content = element.type === 'RCTScrollView' && onContentSizeChange && children.at(-1)
  if (content && tellsAnew(content.element, [content.width, content.height].join())) {
    onContentSizeChange(content.width, content.height)
    isNews = true
  }
  return children.map(child => tellLayout(child, box)).includes(true) || isNews
}

/** Repeats the layout and its events until nothing changes. */
export const settle = async (container: Element) => {
  for (let round = 0; round < 12; round++) {
    const drawn = layOut(container)
    const isNews = drawn.map(layer => tellLayout(layer, { x: 0, y: 0 })).includes(true)
    if (!isNews) return drawn
    await new Promise(done => setTimeout(done, 20))
  }
  return layOut(container)
}
