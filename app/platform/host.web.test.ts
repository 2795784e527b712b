import { channel } from './channel'
import { host } from './host.web'

const HREF = 'https://kivo.example/?position=a1'
const stored = new Map<string, string>()
const page = {
  addEventListener: () => {},
  history: { state: null, replaceState: () => {} },
  location: { href: HREF },
  performance: { getEntriesByType: () => [] },
  localStorage: { getItem: (key: string) => stored.get(key), setItem: stored.set.bind(stored) },
}

/** Opens the page, and returns the number of links that it follows. */
const follow = ({ standalone = true, referrer = '' }) => {
  const globals = { ...page, navigator: { standalone }, document: { referrer } }
  for (const [name, value] of Object.entries(globals)) {
    Object.defineProperty(globalThis, name, { value, configurable: true })
  }
  const sent = jest.spyOn(channel, 'send').mockClear()
  host.ready()
  return sent.mock.calls.length
}

test("an iPhone's home screen opens the link in its address once, browsers and pressed links each time", () => {
  expect([follow({}), follow({}), follow({ referrer: HREF }), follow({ standalone: false })]).toEqual([1, 0, 1, 1])
})
