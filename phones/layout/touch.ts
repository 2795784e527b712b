import { type Drawn, isIn } from './layOut'

const LOOKS = /^(background|border.*Width|borderColor|shadow|boxShadow|opacity|outline|transform|zIndex)/
const TOUCHES = /^on(Click|Responder|StartShould|MoveShould|Touch)/

/** False for views that only arrange others: phones remove them. */
const isView = ({ type, style, element: { props } }: Drawn) =>
  type !== 'View' ||
  Boolean(props.accessible || props.testID || /hidden|scroll/.test(String(style.overflow))) ||
  Object.keys(style).some(name => LOOKS.test(name) && style[name] !== undefined && style[name] !== 'transparent') ||
  Object.keys(props).some(name => TOUCHES.test(name) && props[name])

const withSlop = (drawn: Drawn) => {
  const slop = drawn.element.props.hitSlop ?? 0
  const {
    top = 0,
    right = 0,
    bottom = 0,
    left = 0,
  } = typeof slop === 'number' ? { top: slop, right: slop, bottom: slop, left: slop } : slop
  const { x, y, width, height } = drawn
  return { x: x - left, y: y - top, width: width + left + right, height: height + top + bottom }
}

export const clips = ({ type, style }: Drawn) =>
  type === 'RCTScrollView' || /hidden|scroll/.test(String(style.overflow))

/** Views under a touch, the innermost first; the last rendered one is on top. */
export const touchedAt = (drawn: Drawn, x: number, y: number): Drawn[] => {
  const { style, children, element } = drawn
  const mode = element.props.pointerEvents ?? style.pointerEvents ?? 'auto'
  const isHit = isIn(withSlop(drawn), x, y)
  if (style.display === 'none' || mode === 'none' || (clips(drawn) && !isHit)) return []
  const layerOf = (child: Drawn) => Number(child.style.zIndex ?? 0)
  const topmostFirst = children.toReversed().sort((one, other) => layerOf(other) - layerOf(one))
  for (const child of mode === 'box-only' ? [] : topmostFirst) {
    const found = touchedAt(child, x, y)
    if (found.length) return [...found, drawn]
  }
  return mode !== 'box-none' && isHit && isView(drawn) ? [drawn] : []
}
