/** The native view that a component draws. */
const viewOf = component => {
  let fiber = component?._reactInternals
  while (fiber && typeof fiber.type !== 'string') fiber = fiber.child
  return fiber?.stateNode
}
const nowhere = { x: 0, y: 0, left: 0, top: 0, width: 0, height: 0 }
const boxOf = component => boxes.get(viewOf(component)) ?? nowhere

/** Refs of native views: they measure what was laid out last. */
module.exports = {
  __esModule: true,
  default: {
    measure(answer) {
      const { x, y, left, top, width, height } = boxOf(this)
      answer(left, top, width, height, x, y)
    },
    measureInWindow(answer) {
      const { x, y, width, height } = boxOf(this)
      answer(x, y, width, height)
    },
    measureLayout(above, answer) {
      const { x, y, width, height } = boxOf(this)
      const from = boxOf(above)
      answer(x - from.x, y - from.y, width, height)
    },
    setNativeProps() {},
    focus() {},
    blur() {},
  },
}
