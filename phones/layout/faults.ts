import type { Element } from '../phone'
import { nameOf } from '../scenes'
import { device } from './device'
import { type Box, type Drawn, overlap } from './layOut'
import { clips, touchedAt } from './touch'

interface Visible extends Drawn {
  /** Visible part. */
  seen: Box
  /** Innermost list around it, which can scroll to it. */
  list?: Drawn
}

/** Visible elements of a layer that can be touched. */
const visible = (drawn: Drawn, clip: Box = { x: 0, y: 0, ...device }, list?: Drawn): Visible[] => {
  const { style, element, type, children } = drawn
  if (style.display === 'none' || (element.props.pointerEvents ?? style.pointerEvents) === 'none') return []
  const seen = overlap(drawn, clip)
  const inner = type === 'RCTScrollView' ? drawn : list
  return [{ ...drawn, seen, list }, ...children.flatMap(child => visible(child, clips(drawn) ? seen : clip, inner))]
}

const isButton = ({ element }: Drawn) =>
  Boolean(element.props.onClick && element.props.accessible !== false && nameOf(element))
/** The backdrop of a sheet, which closes it, and which other elements may overlap. */
const isGround = ({ children }: Drawn) => !children.length
const isField = ({ type, element }: Drawn) => type === 'TextInput' && element.props.editable !== false

const say = (element: Element) => `"${nameOf(element).slice(0, 30)}"`
const from = ({ y, height }: Box) => `${Math.round(y)} to ${Math.round(y + height)}`

/** Distance from the edge of a button at which it has to accept touches. */
const EDGE = 2

/** Elements that receive touches in the middle of a button, or just within its edges, instead of it. */
const takers = (layer: Drawn, { seen: { x, y, width, height }, element }: Visible) => {
  const middle = [x + width / 2, y + height / 2] as const
  const points = [
    middle,
    ...([
      [middle[0], y + EDGE],
      [middle[0], y + height - EDGE],
      [x + EDGE, middle[1]],
      [x + width - EDGE, middle[1]],
    ] as const),
  ]
  return points.flatMap((point, index) => {
    const touched = touchedAt(layer, ...point)
    if (touched.some(one => one.element === element)) return []
    const button = touched.find(isButton)
    // At the edge only another button is a fault.
    if (button ? isGround(button) : index > 0) return []
    const taker = button ? say(button.element) : `a ${touched[0]?.type ?? 'window'}`
    return [`${say(element)}: a touch at ${point.map(Math.round).join(', ')} reaches ${taker}`]
  })
}

/** Unreachable buttons: outside the window, below a system bar, or below another element. */
export const unreachable = (layer: Drawn) =>
  visible(layer)
    .filter(one => isButton(one) && !isGround(one))
    .flatMap(button => {
      const { seen, list, y, width, height, element } = button
      const middle = y + height / 2
      if (!list && middle < device.top) return [`${say(element)} lies under the status bar, from ${from(button)}`]
      if (!list && middle > device.height - device.bottom) {
        return [`${say(element)} lies under the bar at the lower edge, from ${from(button)}`]
      }
      if (!list && (seen.width < width / 2 || seen.height < height / 2)) {
        return [`${say(element)} lies outside what is seen, from ${from(button)}`]
      }
      return seen.width > 4 && seen.height > 4 ? takers(layer, button).slice(0, 1) : []
    })

/** Height of a field that must stay visible while typing. */
const LINE = 40

/**
 * Faults with an open keyboard: covered fields, lists with a covered end, and covered buttons that were visible
 * `before`.
 */
export const covered = (layer: Drawn, before: Drawn) => {
  const keyboard = device.height - device.keyboard
  const all = visible(layer)
  const fields = all.filter(isField)
  const hidden = fields.flatMap(field => {
    const place = field.list ?? field
    const end = field.list ? place.y + place.height : place.y + Math.min(place.height, LINE)
    if (end <= keyboard + 2) return []
    const what = field.list ? `the list around ${say(field.element)}` : say(field.element)
    return [`${what} lies from ${from(place)}, the keyboard begins at ${keyboard}`]
  })
  // The keyboard's search key does the same as the button.
  if (fields.some(({ element }) => element.props.returnKeyType === 'search')) return hidden
  const wasSeen = new Set(visible(before).flatMap(({ element, list }) => (list ? [] : [element])))
  const buttons = all
    .filter(one => isButton(one) && !one.list && wasSeen.has(one.element) && one.y + one.height / 2 > keyboard)
    .map(one => `${say(one.element)} lies from ${from(one)}, the keyboard begins at ${keyboard}`)
  return [...hidden, ...buttons]
}
