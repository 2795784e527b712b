import { dataOf } from '#/core/net/reply'
import { NetworkError } from '#/platform/sendRequest'
import { CustomError } from './CustomError'
import { type FailureKind, failureKind } from './failureKind'

const page = '<html><head><title>503 Service Unavailable</title></head><body>nginx</body></html>'
const reply = (status: number, body: string, type = 'application/json') =>
  dataOf({ ok: status < 300, status, header: () => type, text: async () => body }, 'GET /api/hope/get')
const told = (status: number, code: number | string, message: string) =>
  reply(status, JSON.stringify({ error: { code, message } }))

test.each<[string, Promise<unknown>, FailureKind]>([
  ['tryAgain for an HTML page of a gateway', reply(503, page, 'text/html'), 'tryAgain'],
  ['tryAgain for the sign-in page of a hotspot', reply(200, '<p>请登录</p>', 'text/html'), 'tryAgain'],
  ['tryAgain for a 404 in plain text from a gateway', reply(404, '404 page not found', 'text/plain'), 'tryAgain'],
  ['tryAgain for a 404 in JSON from a gateway', reply(404, '{"message":"no route"}'), 'tryAgain'],
  ['tryAgain for a 502 whose error is a text', reply(502, '{"error":"bad gateway"}'), 'tryAgain'],
  ['tryAgain for half a reply', reply(200, '{"data":'), 'tryAgain'],
  ['tryAgain for a 500 of the server', told(500, 500, '系统异常'), 'tryAgain'],
  ['tryAgain for a 503 with a code in words', told(503, 'BUSY', '系统维护中'), 'tryAgain'],
  ['tryAgain for too many requests', told(429, 429, '请稍后再试'), 'tryAgain'],
  ['refused for a 400 with a message', told(400, 400, '该职位已关闭'), 'refused'],
  ['refused for a 400 with a code of its own', told(400, '4001', '当前邮箱已被其他用户绑定'), 'refused'],
  ['refused for a 403 under status 200', told(200, 403, '没有权限'), 'refused'],
  ['refused for a photo that is too large for the gateway', reply(413, page, 'text/html'), 'refused'],
  ['fault for a request that fails the validation', told(400, 400, 'condition.station is no list'), 'fault'],
  ['fault for a record that does not exist', told(404, 404, '记录不存在'), 'fault'],
  ['signedOut for an expired session', told(401, 401, '请先登录'), 'signedOut'],
  ['oldApp for an outdated app', told(400, 'E_LOW_VERSION', 'data.sound was not agreed'), 'oldApp'],
  ['tryAgain without a reply', Promise.reject(new NetworkError('Failed to fetch')), 'tryAgain'],
  ['tryAgain for a timeout', Promise.reject(new CustomError(408)), 'tryAgain'],
  [
    'tryAgain for a part of the app that did not load',
    Promise.reject(Object.assign(new Error('Loading failed'), { name: 'AsyncRequireError' })),
    'tryAgain',
  ],
  ['fault for a bug', Promise.reject(new TypeError('x is undefined')), 'fault'],
  ['refused for a picker that was closed', Promise.reject(new CustomError('E_PICKER_CANCELLED')), 'refused'],
])('failureKind() is %s', async (_, asked, kind) => {
  expect(failureKind(await asked.catch(failure => failure))).toBe(kind)
})
