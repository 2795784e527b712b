import { advertising, history, net, statis } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { analytics } from '#/platform/analytics'
import { attribution } from '#/platform/attribution'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'

jest.mock('#/core/utils/startPhases', () => ({ afterFirstPaint: (work: () => unknown) => work() }))
jest.mock('#/platform/attribution', () => ({
  attribution: { id: jest.fn(async () => 'install-1'), event: jest.fn(async () => 'sent') },
}))

beforeEach(() => {
  appModel.user = { _id: 'me', setting: { identity: 'jobhunt' } }
})

test('statis (analytics) sends no events without a name, and ignores failures', async () => {
  const send = jest.spyOn(analytics, 'send').mockRejectedValue(new Error('down'))
  statis.setPoint('')
  statis.setPoint('Hope')
  statis.setPageStart('')
  statis.setPoint('Hope', {})
  statis.setPageEnd('身份选择')
  await flushPromises(10)
  expect(send.mock.calls).toEqual([
    [{ kind: 'point', name: 'Hope', attributes: {} }],
    [{ kind: 'end', name: '身份选择' }],
  ])
})

test('advertising.setLogEvent() adds the install id from the second event of a user on', async () => {
  const event = jest.mocked(attribution.event)
  for (const name of ['安装', 'C端注册开始']) {
    advertising.setLogEvent(name)
    await flushPromises(10)
  }
  appModel.user = {}
  advertising.setLogEvent('安装')
  expect(event.mock.calls.map(([name, values]) => [name, values])).toEqual([
    ['安装', { AppsFlyerUID: undefined }],
    ['C端注册开始', { AppsFlyerUID: 'install-1' }],
    ['安装', { AppsFlyerUID: undefined }],
  ])
})

test('views of positions and candidates are sent to the server, and failures are ignored', async () => {
  const sent: unknown[] = []
  const note = (body: unknown) => {
    sent.push(body)
    return new Error('refused')
  }
  server.answers = { '/api/positionLog/add': note, '/api/candidateLog/add': note }
  net.init('session')
  history.viewPosition('p')
  appModel.user = { _id: 'boss', card: { company: 'c' } }
  history.viewCandidate('mei', '0')
  await flushPromises(10)
  expect(sent).toEqual([
    { data: { position: 'p', source: 'APP', type: 'view', user: 'me' } },
    { data: { candidate: 'mei', company: 'c', kind: '0', source: 'APP', type: 'view', user: 'boss' } },
  ])
})
