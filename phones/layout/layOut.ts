import type * as Native from 'react-native'
import type { Node } from 'yoga-layout'
import type { Element } from '../phone'
import { device } from './device'
import { textSize } from './textSize'
import { type Style, setStyle } from './yogaStyle'

export interface Box {
  x: number
  y: number
  width: number
  height: number
}

/** Intersection of two boxes; empty if they do not overlap. */
export const overlap = (one: Box, other: Box): Box => {
  const x = Math.max(one.x, other.x)
  const y = Math.max(one.y, other.y)
  const width = Math.min(one.x + one.width, other.x + other.width) - x
  const height = Math.min(one.y + one.height, other.y + other.height) - y
  return { x, y, width: Math.max(width, 0), height: Math.max(height, 0) }
}

export const isIn = ({ x, y, width, height }: Box, pointX: number, pointY: number) =>
  pointX >= x && pointX < x + width && pointY >= y && pointY < y + height

/** An element with its layout. */
export interface Drawn extends Box {
  element: Element
  type: string
  style: Style
  children: Drawn[]
}

const isAndroid = process.env.EXPO_OS === 'android'

declare global {
  /** Layout of each native view, for refs that measure. */
  var boxes: WeakMap<object, Box & { left: number; top: number }>
}

const config = yoga.default.Config.create()
config.setPointScaleFactor(device.scale)
config.setErrata(yoga.Errata.All)

const styleOf = ({ props }: Element): Style =>
  jest.requireActual<typeof Native>('react-native').StyleSheet.flatten<Style>(props.style) ?? {}

const isElement = (child: Element | string) => typeof child !== 'string'
const textOf = ({ children }: Element): string =>
  children.map(child => (isElement(child) ? textOf(child) : child)).join('')

/** Font size and line height of a text; the largest nested text counts. */
const typeOf = (element: Element, around: Style = {}): { size: number; lineHeight: number } => {
  const style = { ...around, ...styleOf(element) }
  const size = Number(style.fontSize ?? 14)
  const own = { size, lineHeight: Number(style.lineHeight ?? size * 1.45) }
  const inner = element.children.filter(isElement).map(child => typeOf(child, style))
  return inner.reduce((most, one) => (one.lineHeight > most.lineHeight ? one : most), own)
}

const measureText = (node: Node, text: string, type: ReturnType<typeof typeOf>, most = Number.POSITIVE_INFINITY) =>
  node.setMeasureFunc((width, mode) => {
    const { Undefined, Exactly } = yoga.MeasureMode
    const found = textSize(text, type, mode === Undefined ? Number.POSITIVE_INFINITY : width)
    const height = Math.min(found.lines, most) * type.lineHeight
    return { width: mode === Exactly ? width : found.width, height }
  })

/** Sizes of native controls. */
const ownSizes: Record<string, (props: Element['props']) => Style> = {
  ActivityIndicator: ({ size }) => ({ width: size === 'large' ? 36 : 20, height: size === 'large' ? 36 : 20 }),
  RCTSwitch: () => (isAndroid ? { width: 47, height: 27 } : { width: 51, height: 31 }),
  // Android's default padding of a text field.
  TextInput: () => (isAndroid ? { paddingTop: 10, paddingBottom: 11, paddingLeft: 4, paddingRight: 4 } : {}),
  RCTScrollView: ({ horizontal }) => ({
    flexGrow: 1,
    flexShrink: 1,
    overflow: 'scroll',
    flexDirection: horizontal ? 'row' : 'column',
  }),
}

const isScreen = ({ type }: Element) => /^RNS(Modal)?Screen$/.test(type)

/** Visible children: of several screens the last active one. */
const seenChildren = ({ children }: Element) => {
  const all = children.filter(isElement).filter(({ type }) => !/RefreshControl/.test(type))
  const top = all.findLast(child => isScreen(child) && child.props.activityState !== 0)
  return all.filter(child => child === top || !isScreen(child))
}

/** True for elements without a layout inside, such as icons. */
const isWhole = ({ type }: Element) => /^(RNSVGSvgView|ViewManagerAdapter|Image|RNCWebView)/.test(type)

const isLayer = ({ type }: Element) => /^Modal$|FullWindowOverlay/.test(type)

interface Planned {
  element: Element
  style: Style
  node: Node
  children: Planned[]
}

/** Builds the Yoga tree of an element. Modals become layers of their own. */
const plan = (element: Element, layers: Element[], given: Style = {}): Planned => {
  const { type, props } = element
  const style = { ...ownSizes[type]?.(props), ...styleOf(element), ...given }
  const node = yoga.default.Node.create(config)
  setStyle(node, style)
  const children: Planned[] = []
  if (type === 'Text') {
    measureText(node, textOf(element), typeOf(element), props.numberOfLines || undefined)
  } else if (type === 'TextInput') {
    const text = props.value || props.defaultValue || props.placeholder || ' '
    measureText(node, text, typeOf(element), props.multiline ? undefined : 1)
  } else if (!isWhole(element)) {
    for (const child of seenChildren(element)) {
      if (isLayer(child)) {
        if (child.props.visible !== false) layers.push(child)
        continue
      }
      const content = type === 'RCTScrollView' && {
        flexDirection: props.horizontal ? 'row' : 'column',
        ...jest.requireActual<typeof Native>('react-native').StyleSheet.flatten(props.contentContainerStyle),
      }
      const planned = plan(child, layers, content || {})
      node.insertChild(planned.node, children.length)
      children.push(planned)
    }
  }
  return { element, style, node, children }
}

/** Offset by a transform. Animated elements count as arrived. */
const moved = ({ element, style }: Planned, axis: 'translateX' | 'translateY') => {
  const isAnimated = element.props.collapsable === false
  const moves = Array.isArray(style.transform) && !isAnimated ? style.transform : []
  return moves.reduce((sum, move) => sum + (typeof move[axis] === 'number' ? move[axis] : 0), 0)
}

const read = (planned: Planned, x: number, y: number): Drawn => {
  const { element, style, node, children } = planned
  const { left, top, width, height } = node.getComputedLayout()
  const box = { x: x + left + moved(planned, 'translateX'), y: y + top + moved(planned, 'translateY'), width, height }
  const view = element.unstable_fiber?.stateNode
  if (view) boxes.set(view, { ...box, left, top })
  return { ...box, element, type: element.type, style, children: children.map(child => read(child, box.x, box.y)) }
}

/** Lays out the window and all modals, the topmost last. */
export const layOut = (container: Element) => {
  const layers = [container]
  const drawn: Drawn[] = []
  for (const layer of layers) {
    const planned = plan(layer, layers, { width: device.width, height: device.height })
    planned.node.calculateLayout(device.width, device.height)
    drawn.push(read(planned, 0, 0))
    planned.node.freeRecursive()
  }
  return drawn
}
