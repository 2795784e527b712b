import { appModel } from '#/core/store/AppModel'
import { Phrases } from './Phrases'

test('phrases that were added in two windows are both there', async () => {
  appModel.user = { _id: 'me' }
  const [one, other] = [new Phrases({ list: 'phrases', first: [] }), new Phrases({ list: 'phrases', first: [] })]
  await Promise.all([one.load(), other.load()])
  await one.onCommonAdd('周四有空')
  await other.onCommonAdd('周五有空')
  expect(other.common.map(({ value }) => value)).toEqual(['周四有空', '周五有空'])
})
