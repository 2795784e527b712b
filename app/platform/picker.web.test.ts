import { picker } from './picker.web'

/** A page whose album closes without a choice. */
const openAlbum = () => {
  const page = new EventTarget()
  const field = Object.assign(new EventTarget(), { click() {}, remove() {} })
  const document = { createElement: () => field, body: { append() {} } }
  Object.assign(globalThis, { document, addEventListener: page.addEventListener.bind(page) })
  const answered = jest.fn()
  void picker.choose({ maxWidth: 100, quality: 1 }).then(answered)
  return { touch: () => page.dispatchEvent(new Event('pointerdown')), answered }
}

test('picker.choose() ends with the next touch in browsers that do not report a closed album', async () => {
  Reflect.deleteProperty(Array, 'fromAsync')
  jest.useFakeTimers()
  const { touch, answered } = openAlbum()
  // The second half of a double tap arrives before the album opens.
  touch()
  await jest.advanceTimersByTimeAsync(60_000)
  expect(answered).not.toHaveBeenCalled()
  touch()
  await jest.advanceTimersByTimeAsync(10_000)
  expect(answered).toHaveBeenCalledWith([])
})
