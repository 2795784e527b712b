import { openChat } from '#/core/actions/openChat'
import { im, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { type ChatEntry, chatEntry } from './entries'
import { openSession } from './openSession'

jest.mock('#/core/actions/openChat', () => ({ openChat: jest.fn() }))
jest.spyOn(im, 'markRead').mockResolvedValue(undefined)
const said = jest.spyOn(toast, 'show').mockImplementation(() => {})

const session = { _id: 's', to: 'peer', msg: '', remark: '小林', isFriend: true, updateAt: '2026-05-03T03:00:00Z' }
const entry = (card = {}) =>
  chatEntry(session as Parameters<typeof chatEntry>[0], { shortName: '林女士', card } as object)
const recruiter = entry({ name: '周', position: '人事', company: 'c1', companyName: 'C' })

const open = async (identity: 'jobhunt' | 'recruit', chosen: ChatEntry, isSeen = true) => {
  jest.mocked(openChat).mockClear()
  appModel.user = { _id: 'me', setting: { identity } }
  await openSession(chosen, () => isSeen)
  return jest.mocked(openChat).mock.lastCall
}

beforeEach(() => {
  jest.mocked(im.markRead).mockClear()
  Object.assign(server.answers, {
    '/api/user/get': { valid: 1, setting: { identity: 'recruit' } },
    '/api/unlike/checkShieldComp': { shield: false },
    '/api/company/get': { shortName: '株式会社C' },
    '/api/resume/get': {},
  })
})

test('openSession() opens the right kind of chat, with the position and company of the person', async () => {
  const { avatar } = recruiter
  const user = { _id: 'peer', name: '林女士', remark: '小林', avatar, position: '人事', company: '株式会社C' }
  const between = { isFriend: true, userLogout: false }
  expect(await open('jobhunt', recruiter)).toEqual(['chat', { user: { ...user, ...between } }])
  expect(await open('recruit', recruiter)).toEqual(['talentChat', { user }])

  server.answers['/api/user/get'] = { valid: 0, setting: { identity: 'jobhunt' } }
  expect(await open('recruit', entry())).toMatchObject(['chat', { user: { position: undefined, company: '' } }])
  expect(im.markRead).toHaveBeenCalledWith('peer')
  const jobs = [
    { company: '旧', position: '010102', end: '2025-12' },
    { company: '今', position: '010101', end: '至今' },
  ]
  server.answers['/api/resume/get'] = ({ condition }: { condition: { user: string } }) => ({
    experience: condition.user === 'peer' ? jobs : [],
  })
  expect(await open('recruit', entry())).toMatchObject(['chat', { user: { company: '今' } }])
})

test('openSession() opens nothing for a blocked company, or after the user has left the list', async () => {
  expect(await open('jobhunt', recruiter, false)).toBeUndefined()
  server.answers['/api/unlike/checkShieldComp'] = { shield: true }
  expect(await open('jobhunt', recruiter)).toBeUndefined()
  expect(said).toHaveBeenCalledWith('该公司已经被您屏蔽，解除屏蔽后可以继续沟通。')
  expect(im.markRead).toHaveBeenCalledWith('peer')
})

test('openSession() opens a chat with the data of the list if its requests fail or hang', async () => {
  const known = { user: { position: '人事', company: 'C' } }
  for (const answer of [
    new Error('no line'),
    Object.assign(new Error(''), { code: 502 }),
    () => new Promise<undefined>(() => {}),
  ]) {
    server.answers['/api/user/get'] = answer
    expect(await open('jobhunt', recruiter)).toMatchObject(['chat', known])
    expect(await open('recruit', recruiter)).toMatchObject(['talentChat', known])
  }
  server.answers['/api/user/get'] = Object.assign(new Error(''), { code: 401 })
  await expect(open('jobhunt', recruiter)).rejects.toMatchObject({ code: 401 })
})
