import { storage } from './storage.web'

jest.mock('./otherWindows.web', () => ({ otherWindows: { notify() {} } }))

/** A database request that succeeds with `result`, or fails. */
const request = (result: unknown, error?: Error) => {
  const made = { result, error, onsuccess() {}, onerror() {} }
  setTimeout(() => (error ? made.onerror() : made.onsuccess()))
  return made
}

/** The databases of a page or frame. `end` does what Safari does in the background. */
const databases = (texts: Map<string, string>) => {
  let isEnded = false
  const transaction = () => {
    if (isEnded) throw new DOMException('The database connection is closing.', 'InvalidStateError')
    const made = Object.assign(new EventTarget(), { oncomplete() {}, objectStore: () => store })
    const store = {
      get: (key: string) => request(texts.get(key)),
      put: (text: string, key: string) => request(texts.set(key, text)),
    }
    setTimeout(() => made.oncomplete(), 10)
    return made
  }
  const lost = new DOMException('Connection to Indexed Database server lost.', 'UnknownError')
  return {
    open: () => request(Object.assign(new EventTarget(), { transaction }), isEnded ? lost : undefined),
    end() {
      isEnded = true
    },
  }
}

test('storage still works after Safari has closed the databases of a page and of its frame', async () => {
  const texts = new Map<string, string>()
  const page = databases(texts)
  const frames: ReturnType<typeof databases>[] = []
  const createElement = () => {
    const indexedDB = databases(texts)
    frames.push(indexedDB)
    return { contentWindow: { indexedDB }, remove() {} }
  }
  const document = { createElement, body: { appendChild: (frame: object) => frame } }
  Object.assign(globalThis, { indexedDB: page, document })
  await storage.set('$msg', '1')
  page.end()
  expect(await storage.get('$msg')).toBe('1')
  await storage.set('$msg', '2')
  frames[0]?.end()
  expect(await storage.get('$msg')).toBe('2')
  expect(frames).toHaveLength(2)
})
