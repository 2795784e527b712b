import { delay } from 'es-toolkit/promise/delay'
import { suppressGhostClick } from './suppressGhostClick.web'

test.each([
  ['drops the click of the same touch', ['pointerup', 'click'], true],
  ['lets the first press after a swipe through', ['pointercancel', 'pause', 'pointerup', 'click'], false],
])('suppressGhostClick %s', async (_, events, isDropped) => {
  const page = new EventTarget()
  const addEventListener = page.addEventListener.bind(page)
  const removeEventListener = page.removeEventListener.bind(page)
  Object.assign(globalThis, { addEventListener, removeEventListener })
  suppressGhostClick()
  let last = new Event('pointerdown')
  for (const kind of events) {
    if (kind === 'pause') await delay(100)
    last = new Event(kind, { cancelable: true })
    page.dispatchEvent(last)
  }
  expect(last.defaultPrevented).toBe(isDropped)
})
