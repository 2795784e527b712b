import { router } from '#/core/router/router'
import { emitter, nav, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { JobSummaryModel } from './JobSummaryModel'

const go = jest.spyOn(nav, 'go').mockResolvedValue(undefined)
const openChat = jest.spyOn(nav, 'goLoosely').mockResolvedValue(undefined)
const openLoosely = jest.spyOn(router, 'openLoosely').mockReturnValue()
const backTo = jest.spyOn(router, 'backTo').mockReturnValue()
const emit = jest.spyOn(emitter, 'emit')
const isOnStack = jest.spyOn(router, 'isOnStack')
/** Questions and messages; every question is answered with yes. */
const said: string[] = []
jest.spyOn(toast, 'show').mockImplementation(text => void said.push(String(text)))
jest.spyOn(toast, 'confirm').mockImplementation((_title, message, _buttons, answer) => {
  said.push(message)
  answer?.(1)
})

const record = {
  _id: 'p2',
  type: '0',
  name: '店长',
  status: '0',
  boss: 'boss',
  company: 'company',
  positionType: '140001',
  options: { user: { boss: { card: { name: '佐藤' } } }, company: {}, tag: {} },
}
const opened = async (viewer: object = {}, data: object = {}) => {
  server.answers['/api/position/detail'] = {
    data: { ...record, ...data },
    type: 0,
    isMark: false,
    isFirstChat: true,
    chatPosition: [],
    remarkName: '',
    ...viewer,
  }
  const model = new JobSummaryModel({ positionId: 'p2', mod: 'cemployee' })
  await model.open()
  server.asked.length = said.length = 0
  return model
}

beforeEach(() => {
  jest.clearAllMocks()
  isOnStack.mockReturnValue(false)
  const own = ({ condition: { user } }: { condition: { user: string } }) => ({ user })
  server.answers = { '/api/hope/get': own, '/api/chanel/get': own }
  net.cookie = 'light.sid=1'
  appModel.user = { _id: 'me', name: '林悦', phone: '81901', setting: { identity: 'jobhunt' } }
})

test.each([
  ['first chat with this recruiter', { chatPosition: [] }, 'add', ['p2']],
  ['earlier chat about another position', { chatPosition: ['p1'] }, 'update', ['p1', 'p2']],
  ['earlier chat about this position, no change', { chatPosition: ['p2'], isFirstChat: false }, undefined, undefined],
] as const)('JobSummaryModel adds the position to the conversation: %s', async (_, viewer, path, positions) => {
  const written: unknown[] = []
  const write = ({ data }: { data: { positions: string[] } }) => void written.push(data.positions)
  Object.assign(server.answers, { '/api/message/add': write, '/api/message/update': write })
  const model = await opened(viewer)
  await model.onChatPress()
  // The chat has opened by then.
  await flushPromises(10)
  expect(server.asked.filter(call => call.includes('/message/'))).toEqual(path ? [`POST /api/message/${path}`] : [])
  expect(written).toEqual(positions ? [positions] : [])
  const [scene, params] = openChat.mock.calls[0] ?? []
  expect([scene, 'position' in (params ?? {}), model.isFirstChat]).toEqual(['chat', !!path, false])
})

test('JobSummaryModel creates a conversation with the next press if the first request failed', async () => {
  const model = await opened()
  server.answers['/api/message/add'] = new Error('no line')
  await model.onChatPress()
  expect([openChat.mock.calls.length, model.isFirstChat]).toEqual([0, true])
  server.answers['/api/message/add'] = {}
  await model.onChatPress()
  expect(server.asked.filter(call => call.includes('/message/'))).toEqual(Array(2).fill('POST /api/message/add'))
  expect(openChat).toHaveBeenCalledTimes(1)
})

test('JobSummaryModel returns to the open chat with the position', async () => {
  isOnStack.mockReturnValue(true)
  const model = await opened()
  await model.onChatPress()
  expect(emit).toHaveBeenCalledWith('reloadChatDetail', expect.objectContaining({ mod: 'jobhunt' }))
  expect([backTo.mock.calls, openChat.mock.calls]).toEqual([[['chat']], []])
})

test.each([
  ['the sign-in', () => (net.cookie = undefined), '登录', 'account'],
  ['the name', () => (appModel.user.name = ''), '基本信息', 'basicInformation'],
  ['the job wish', () => (server.answers['/api/hope/get'] = {}), '求职期望', 'position'],
  [
    'a resume that passes the review',
    () => {
      appModel.user.reviewResult = false
      server.answers['/api/user/getReviewUserStatus'] = { result: false }
    },
    '未通过审核',
    'resume',
  ],
])('JobSummaryModel: the chat button first leads to the missing step: %s', async (_, lack, words, scene) => {
  const model = await opened()
  lack()
  await model.onChatPress()
  expect(said.join()).toContain(words)
  const ledTo = [...go.mock.calls, ...openLoosely.mock.calls].map(([key]) => key)
  expect([ledTo, openChat.mock.calls]).toEqual([[scene], []])
})

test('JobSummaryModel asks for a place before an hourly position is marked, but only once', async () => {
  server.answers['/api/chanel/get'] = {}
  go.mockResolvedValueOnce({})
  const model = await opened({}, { type: '1' })
  await model.onMarkPress()
  await flushPromises()
  expect([go.mock.calls[0]?.[0], model.isMark]).toEqual(['areaAndTram', false])
  await model.onMarkPress()
  expect([go.mock.calls.length, model.isMark]).toEqual([1, true])
})

test('JobSummaryModel opens no chat after the user has left the page', async () => {
  const model = await opened()
  const place = jest.spyOn(nav, 'of')
  server.answers['/api/message/add'] = () =>
    void place.mockReturnValue({ isOpen: false, ok: jest.fn(), cancel: jest.fn() })
  await model.onChatPress()
  place.mockRestore()
  expect([server.asked.at(-1), openChat.mock.calls]).toEqual(['POST /api/message/add', []])
})

test('JobSummaryModel tells the list below it of a closed position, but not of a network error', async () => {
  const passResult = jest.spyOn(nav, 'passResult').mockReturnValue(undefined)
  const model = await opened()
  for (const code of [999, 400]) {
    server.answers['/api/position/detail'] = Object.assign(new Error('该职位已关闭'), { code })
    await model.fetch()
  }
  expect(passResult.mock.calls).toEqual([[model, {}]])
  // Whoever has talked about it still sees it.
  const ended = await opened({}, { status: '2' })
  expect(passResult.mock.lastCall).toEqual([ended, {}])
})

test('JobSummaryModel opens one chat after a double tap', async () => {
  const model = await opened()
  await Promise.all([model.onChatPress(), model.onChatPress()])
  expect(openChat).toHaveBeenCalledTimes(1)
})

describe('own position', () => {
  test('JobSummaryModel publishes an own position, unless the server refuses', async () => {
    const { published } = await opened({}, { status: '2' })
    server.answers['/api/user/checkUpdatePosition'] = { remind: '请先认证公司' }
    await published.onStatusPress('0')
    expect([said, published.status]).toEqual([['请先认证公司'], '2'])
    server.answers['/api/user/checkUpdatePosition'] = {}
    await published.onStatusPress('0')
    expect(published.status).toBe('0')
    await published.onStatusPress('2')
    expect(server.asked.filter(call => call.includes('checkUpdatePosition'))).toHaveLength(2)
  })

  test('JobSummaryModel refreshes an own position only while refreshes are left', async () => {
    const { published } = await opened({}, { polishNumber: 1 })
    server.answers['/api/userAccessLog/getPolishNum'] = ({ polishUpdate }: { polishUpdate: boolean }) =>
      polishUpdate ? { count: 0, message: '今天的次数已用完' } : { count: 1, message: '' }
    await published.onRefreshPress()
    await published.onRefreshPress()
    expect([said, published.polishNumber]).toEqual([['今天的次数已用完'], 0])
    expect(server.asked).toEqual(['PUT /api/position/updateAt', 'POST /api/userAccessLog/getPolishNum'])
  })
})

test('JobSummaryModel shows the reason for a closed position, and a retry after a network error', async () => {
  server.answers['/api/position/detail'] = Object.assign(new Error('该职位已关闭'), { code: 400 })
  const { arrival, open } = new JobSummaryModel({ positionId: 'p2' })
  await open()
  expect([arrival.isThere, arrival.refusal]).toEqual([false, '该职位已关闭'])
  server.answers['/api/position/detail'] = new Error('no line')
  await open()
  expect([arrival.hasFailed, arrival.refusal]).toEqual([true, ''])
})

test('JobSummaryModel shows an edited own position at once, with its new status', async () => {
  const tags = { s: { type: 'skill', name: '敬语' }, h: { type: 'holiday', name: '双休' } }
  const given = { tags: Object.keys(tags).map(id => ({ id })), options: { ...record.options, tag: tags } }
  const model = await opened({}, { ...given, boss: 'me' })
  expect([model.isOwn, model.skills, model.holidays, model.welfares]).toEqual([true, ['敬语'], ['双休'], []])
  go.mockResolvedValueOnce({ data: { name: '副店长', status: '4' }, skills: [], holidays: [], welfares: ['社保'] })
  await model.onEditPositionPress()
  expect([model.data?.name, model.published.status, model.skills, model.welfares]).toEqual([
    '副店长',
    '4',
    [],
    ['社保'],
  ])
  expect((await opened()).isOwn).toBe(false)
})

test('JobSummaryModel reloads the list of jobs after a position was hidden', async () => {
  const model = await opened()
  emit.mockClear()
  await model.onUnLikePress()
  expect(emit).toHaveBeenCalledWith('reloadJobhuntList')
})
