/** Native view of a component. */
const viewOf = component => {
  let fiber = component?._reactInternals
  while (fiber && typeof fiber.type !== 'string') fiber = fiber.child
  return fiber?.stateNode
}
const nowhere = { x: 0, y: 0, left: 0, top: 0, width: 0, height: 0 }
const boxOf = component => boxes.get(viewOf(component)) ?? nowhere

/** Measures a view in the latest layout. */
const measuring = {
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
}
const nothing = () => {}
const silent = { measure: nothing, measureInWindow: nothing, measureLayout: nothing }

/** Refs of native views, which only work in layout tests. */
module.exports = {
  __esModule: true,
  default: { ...(globalThis.boxes ? measuring : silent), setNativeProps: nothing, focus: nothing, blur: nothing },
}
