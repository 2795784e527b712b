import { NetworkError } from '#/platform/sendRequest'
import { apiLog, operationLog } from './decorators'
import { Log } from './Log'

const lines: string[] = []
beforeEach(() => {
  lines.length = 0
  jest.spyOn(console, 'log').mockImplementation((line: string) => void lines.push(line))
})
afterEach(() => jest.restoreAllMocks())

test('Log.error() also passes bugs to console.error in development, but no refused requests', () => {
  const consoleError = jest.spyOn(console, 'error').mockImplementation(() => {})
  const bug = new TypeError('X')
  Log.error('saving', bug)
  Log.error(new Error('refused'), new NetworkError('Failed to fetch'))
  expect(consoleError.mock.calls).toEqual([[bug]])
})

test('Log writes a line with the level, the time and each value as text', () => {
  const loop: { self?: unknown } = {}
  loop.self = loop
  jest.spyOn(console, 'error').mockImplementation(() => {})
  Log.debug('A', 5, { b: 1 }, null, undefined, new Date(0))
  Log.error(new TypeError('X'), loop)
  expect(lines[0]).toMatch(
    /^\[DEBUG\] \[\d{4}-\d\d-\d\dT[\d:.]+Z\] A 5 \{\n {2}"b": 1\n\} null undefined 1970-01-01T00:00:00.000Z$/,
  )
  expect(lines[1]).toMatch(/^\[ERROR\] \[.*\] TypeError: X \[object Object\]$/)
})

test('@operationLog and @apiLog log the class, method and path, but no credentials', () => {
  class Base {
    @operationLog()
    draw(text: string) {
      return text
    }
    @apiLog()
    login(_body: object) {
      return 1
    }
    @apiLog()
    post(_path: string) {
      return 2
    }
    @apiLog(false)
    download(_path: string) {
      return 3
    }
  }
  class Below extends Base {}
  const it = new Below()
  expect([it.draw('a'), it.login({ password: 'secret' }), it.post('/api/user/update'), it.download('x')]).toEqual([
    'a',
    1,
    2,
    3,
  ])
  expect(lines.map(line => line.replace(/^\S+ \S+ /, ''))).toEqual(['Base#draw', 'LOGIN', 'POST /api/user/update'])
})
