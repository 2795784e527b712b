import { ActionSheet } from '#/core/feedback/ActionSheet'
import { router } from '#/core/router/router'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { images } from '#/platform/image'
import { wechat } from '#/platform/wechat'
import { server } from '#/testing/server'
import { ITTalentDetailModel } from '../ITTalentDetail/ITTalentDetailModel'
import { TalentsStateModel } from '../TalentsState/TalentsStateModel'

test('the shared picture shows of an engineer and the recruiter only what its sharer has allowed', async () => {
  jest.spyOn(net, 'download').mockResolvedValue('/face.png')
  jest.spyOn(images, 'base64').mockResolvedValue('')
  jest.spyOn(wechat, 'installed').mockResolvedValue(true)
  jest.spyOn(ActionSheet, 'ask').mockResolvedValue(1)
  const open = jest.spyOn(router, 'open').mockReturnValue()
  net.cookie = 'light.sid=1'
  appModel.user = { _id: 'me', setting: { identity: 'recruit' } }
  const options = { user: { me: { card: { name: '佐藤' } } }, company: { c: { shortName: 'ホシ' } } }
  const talent = { _id: 't', name: '王', boss: 'me', company: 'c', status: '0', salary: { from: 60, to: 70 }, options }
  let drawn = {}
  server.answers = {
    '/api/user/get': { itTalentDisplay: { hrName: true, avatar: false, notConfirm: true } },
    '/api/category/list': { items: [], totalItems: 0, options: {} },
    '/api/itTalent/detail': { data: talent, polishNumber: 1 },
    '/api/itTalent/image': (sent: object) => {
      drawn = sent
      return 'picture'
    },
  }
  const model = new TalentsStateModel({ id: 't' })
  await model.open()
  await model.onSharePress()
  expect(drawn).toMatchObject({ _id: 't', name: '', salary: '', bossName: '佐藤', bossCompany: '' })
  expect(open).toHaveBeenCalledWith('shareImage', { image: 'picture', autoHeight: true })
})

test('the number by which a recruiter knows an engineer is shown to them alone', async () => {
  server.answers['/api/itTalent/detail'] = { data: { _id: 't', id: 'E-1', boss: 'b', company: 'c', options: {} } }
  const numbers = [new TalentsStateModel({ id: 't' }), new ITTalentDetailModel({ id: 't' })].map(async page => {
    await page.open()
    return page.words?.id
  })
  expect(await Promise.all(numbers)).toEqual(['E-1', undefined])
})
