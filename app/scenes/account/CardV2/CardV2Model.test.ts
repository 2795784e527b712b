import { nav, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import type { CompanyDraft } from '#contract'
import { CardV2Model } from './CardV2Model'

jest.mock('#/core/feedback/ask', () => ({ ask: async () => true }))

const told = jest.spyOn(toast, 'show').mockImplementation()
const reset = jest.spyOn(nav, 'reset').mockImplementation()
const draft: CompanyDraft = {
  name: '空桥',
  industry: '15',
  logo: '',
  size: '',
  shortName: '',
  certification: [],
  status: '0',
}

const filled = (form: Partial<CardV2Model> = {}) =>
  Object.assign(new CardV2Model(), {
    photo: 'p',
    name: '陈晓',
    position: '人事',
    email: 'a@b.jp',
    checkEmail: 'a@b.jp',
    companyId: 'c',
    companyName: '空桥',
    ...form,
  })

beforeEach(() => {
  jest.clearAllMocks()
  appModel.user = { _id: 'me', setting: { identity: 'recruit' } }
  server.asked = []
  server.answers = { '/api/company/add': { _id: 'new', name: '空桥' }, '/api/message/userUpdate': { _id: 'me' } }
})

test.each<[Partial<CardV2Model>, string]>([
  [{ photo: '' }, '请选择头像'],
  [{ name: ' ' }, '请输入姓名'],
  [{ companyId: '', companyName: '' }, '请选择公司'],
  [{ position: '' }, '请输入职务'],
  [{ email: '' }, '请输入邮箱'],
  [{ email: 'a＠b.jp' }, '请输入半角@符号'],
  [{ email: 'a@b' }, '请输入正确的邮箱'],
  [{ checkEmail: '' }, '请验证邮箱'],
  [{ checkEmail: 'old@b.jp' }, '邮箱地址已变更,请再次验证'],
])('CardV2Model with %j shows "%s" and sends nothing', async (form, words) => {
  await filled(form).onPressNextStep()
  expect([told.mock.calls, server.asked]).toEqual([[[words]], []])
})

test('CardV2Model names missing fields without waiting for the upload of the photo', async () => {
  jest.spyOn(net, 'upload').mockReturnValue(new Promise(() => {}))
  const model = filled({ photo: '', companyId: '', checkEmail: '' })
  model.setCompNameV2(draft)
  await model.portrait.use(async () => ({ path: 'p', mime: 'image/jpeg' }))
  await model.onPressNextStep()
  expect([told.mock.calls, server.asked]).toEqual([[['请验证邮箱']], []])
})

test('CardV2Model creates a new company and saves the card once, also after repeated presses', async () => {
  const model = filled({ name: '' })
  model.setCompNameV2(draft)
  await model.onPressNextStep()
  expect(server.asked).toEqual(['POST /api/company/add'])
  model.onNameChange('陈晓')
  await Promise.all([model.onPressNextStep(), model.onPressNextStep()])
  await model.onPressNextStep()
  expect(server.asked.filter(call => call.startsWith('POST'))).toHaveLength(2)
  expect(reset.mock.calls).toEqual([['corp']])
  expect(appModel.user.card).toEqual({ name: '陈晓', company: 'new', position: '人事', avatar: 'p', status: '0' })
})

test('CardV2Model sends the entered email address, and stays open until the card is saved', async () => {
  const sent: unknown[] = []
  server.answers['/api/user/get'] = { email: 'old@b.jp' }
  server.answers['/api/message/userUpdate'] = (body: object) => {
    sent.push(body)
    return sent.length > 1 ? { _id: 'me' } : {}
  }
  const model = filled()
  await model.onPressNextStep()
  expect(reset).not.toHaveBeenCalled()
  await model.onPressNextStep()
  expect(reset).toHaveBeenCalledWith('corp')
  const card = { name: '陈晓', company: 'c', position: '人事', avatar: 'p', status: '0' }
  expect(sent[1]).toEqual({ id: 'me', data: { card, email: 'a@b.jp', setting: { identity: 'recruit' } } })
})

test('CardV2Model: a company whose creation got no reply is renamed, not created twice', async () => {
  const companies: { [id: string]: string } = {}
  let tries = 0
  server.answers['/api/company/add'] = ({ data }: { data: CompanyDraft }) => {
    companies.new = data.name
    return new Error('no line')
  }
  server.answers['/api/company/get'] = ({ condition }: { condition: { name: string } }) =>
    condition.name === companies.new ? { _id: 'new', createBy: appModel.user._id } : {}
  server.answers['/api/company/update'] = ({ id, data }: { id: string; data: CompanyDraft }) => {
    if (++tries === 1) return new Error('no line')
    companies[id] = data.name
    return { _id: id, name: data.name }
  }
  const model = filled()
  for (const name of ['空桥', '地桥', '天桥']) {
    model.setCompNameV2({ ...draft, name })
    await model.onPressNextStep()
  }
  expect([companies, appModel.user.card?.company]).toEqual([{ new: '天桥' }, 'new'])
})

test('CardV2Model accepts an email address only after the verification mail was sent', async () => {
  const model = filled({ checkEmail: '' })
  server.answers['/api/user/sendMail'] = ({ mail }: { mail?: string }) =>
    mail === 'a@b.jp' ? Object.assign(new Error('no'), { code: 500 }) : {}
  await model.onBindEmailPressV2()
  expect(model.checkEmail).toBe('')

  const first = model.onBindEmailPressV2()
  await flushPromises()
  model.onEmailChange('c@d.jp')
  await Promise.all([first, model.onBindEmailPressV2()])
  expect(model.checkEmail).toBe('c@d.jp')
})
