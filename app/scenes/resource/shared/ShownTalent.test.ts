import { askWhatToShow } from '#/components/ShareSwitches/ShareSwitches'
import { ActionSheet } from '#/core/feedback/ActionSheet'
import { router } from '#/core/router/router'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { images } from '#/platform/image'
import { wechat } from '#/platform/wechat'
import { server } from '#/testing/server'
import { ITTalentDetailModel } from '../ITTalentDetail/ITTalentDetailModel'
import { TalentsStateModel } from '../TalentsState/TalentsStateModel'

jest.mock('#/components/ShareSwitches/ShareSwitches')

const options = {
  user: { me: { card: { name: '佐藤', avatar: 'hr', position: '営業' } } },
  company: { c: { shortName: 'ホシ' } },
}
const talent = {
  _id: 't',
  name: '王',
  avatar: 'face',
  boss: 'me',
  company: 'c',
  status: '0',
  salary: { from: 60, to: 70 },
  options,
}
/** Shares a picture of an engineer; resolves with its content. */
const drawn = async (itTalentDisplay: object) => {
  jest.spyOn(net, 'download').mockResolvedValue('/face.png')
  jest.spyOn(images, 'base64').mockResolvedValue('')
  jest.spyOn(wechat, 'installed').mockResolvedValue(true)
  jest.spyOn(ActionSheet, 'ask').mockResolvedValue(1)
  net.cookie = 'light.sid=1'
  appModel.user = { _id: 'me', setting: { identity: 'recruit' } }
  let picture: { [field: string]: unknown } | undefined
  server.answers = {
    '/api/user/get': { itTalentDisplay },
    '/api/category/list': { items: [], totalItems: 0, options: {} },
    '/api/itTalent/detail': { data: talent, polishNumber: 1 },
    '/api/itTalent/image': (sent: { [field: string]: unknown }) => {
      picture = sent
      return 'picture'
    },
  }
  const model = new TalentsStateModel({ id: 't' })
  await model.open()
  await model.onSharePress()
  return picture
}

test.each([
  ['name', { name: '王' }],
  ['avatar', { avatar: 'face' }],
  ['salary', { salary: '60万-70万' }],
  ['hrAvatar', { bossAvatar: 'hr' }],
  ['hrName', { bossName: '佐藤' }],
  ['hrCompany', { bossCompany: 'ホシ' }],
  ['hrPosition', { bossPosition: '営業' }],
])('TalentsStateModel: the shared picture of an engineer shows only the allowed field %s', async (allowed, shown) => {
  const open = jest.spyOn(router, 'open').mockReturnValue()
  const nothing = { name: '', avatar: '', salary: '', bossAvatar: '', bossName: '', bossCompany: '', bossPosition: '' }
  expect(await drawn({ [allowed]: true, notConfirm: true })).toMatchObject({ _id: 't', ...nothing, ...shown })
  expect(open).toHaveBeenCalledWith('shareImage', { image: 'picture', autoHeight: true })
})

test('TalentsStateModel shares no picture if the share sheet is cancelled', async () => {
  jest.mocked(askWhatToShow).mockResolvedValueOnce(undefined)
  expect(await drawn({ name: true })).toBeUndefined()
  expect(askWhatToShow).toHaveBeenCalledTimes(1)
})

test('TalentsStateModel: a refresh of an engineer uses up one daily refresh', async () => {
  server.answers = {
    '/api/itTalent/detail': { data: talent, polishNumber: 2 },
    '/api/userAccessLog/getTalentPolishNum': ({ polishUpdate }: { polishUpdate: boolean }) => ({
      count: polishUpdate ? 1 : 2,
    }),
  }
  const { open, published } = new TalentsStateModel({ id: 't' })
  await open()
  await published.onRefreshPress()
  expect(published.polishNumber).toBe(1)
})

test('TalentsStateModel shows the internal number of an engineer, ITTalentDetailModel does not', async () => {
  server.answers['/api/itTalent/detail'] = { data: { _id: 't', id: 'E-1', boss: 'b', company: 'c', options: {} } }
  const numbers = [new TalentsStateModel({ id: 't' }), new ITTalentDetailModel({ id: 't' })].map(async page => {
    await page.open()
    return page.words?.id
  })
  expect(await Promise.all(numbers)).toEqual(['E-1', undefined])
})
