import { dataOf } from '#/core/net/reply'
import { NetworkError } from '#/platform/sendRequest'
import { CustomError, UnreachableError } from './CustomError'
import { type FailureKind, failureKind } from './failureKind'

const page = '<html><head><title>503 Service Unavailable</title></head><body>nginx</body></html>'
const reply = (status: number, body: string, type = 'application/json') =>
  dataOf({ ok: status < 300, status, header: () => type, text: async () => body }, 'GET /api/hope/get')
const told = (status: number, code: number | string, message: string) =>
  reply(status, JSON.stringify({ error: { code, message } }))

test.each<[string, Promise<unknown>, FailureKind]>([
  ['a gateway with a page of its own', reply(503, page, 'text/html'), 'tryAgain'],
  ['a hotspot that answers in place of the server', reply(200, '<p>请登录</p>', 'text/html'), 'tryAgain'],
  ['a gateway that does not know the server at the moment', reply(404, '404 page not found', 'text/plain'), 'tryAgain'],
  ['a gateway that speaks JSON', reply(404, '{"message":"no route"}'), 'tryAgain'],
  ['a gateway that calls it an error', reply(502, '{"error":"bad gateway"}'), 'tryAgain'],
  ['half a reply', reply(200, '{"data":'), 'tryAgain'],
  ['a server that fails', told(500, 500, '系统异常'), 'tryAgain'],
  ['a server that has a name for that', told(503, 'BUSY', '系统维护中'), 'tryAgain'],
  ['too many requests', told(429, 429, '请稍后再试'), 'tryAgain'],
  ['a refusal', told(400, 400, '该职位已关闭'), 'refused'],
  ['a refusal with a code of its own', told(400, '4001', '当前邮箱已被其他用户绑定'), 'refused'],
  ['a refusal under status 200', told(200, 403, '没有权限'), 'refused'],
  ['a photo that is too large for the gateway', reply(413, page, 'text/html'), 'refused'],
  ['a request of a form that was not agreed', told(400, 400, 'condition.station is no list'), 'fault'],
  ['something that does not exist', told(404, 404, '记录不存在'), 'fault'],
  ['a session that has ended', told(401, 401, '请先登录'), 'signedOut'],
  ['an app that the server no longer serves', told(400, 'E_LOW_VERSION', 'data.sound was not agreed'), 'oldApp'],
  ['no reply', Promise.reject(new NetworkError('Failed to fetch')), 'tryAgain'],
  ['no connection', Promise.reject(new UnreachableError()), 'tryAgain'],
  ['a timeout', Promise.reject(new CustomError(408)), 'tryAgain'],
  [
    'a part of the app that did not load',
    Promise.reject(Object.assign(new Error('Loading failed'), { name: 'AsyncRequireError' })),
    'tryAgain',
  ],
  ['a bug', Promise.reject(new TypeError('x is undefined')), 'fault'],
  ['a picker that was closed', Promise.reject(new CustomError('E_PICKER_CANCELLED')), 'refused'],
])('%s', async (_, asked, kind) => {
  expect(failureKind(await asked.catch(failure => failure))).toBe(kind)
})
