import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { Phrases } from './Phrases'

test('Phrases keeps phrases that were added in two windows', async () => {
  appModel.user = { _id: 'me' }
  const one = new Phrases({ list: 'phrases', first: [] })
  const other = new Phrases({ list: 'phrases', first: [] })
  await Promise.all([one.load(), other.load()])
  await one.onCommonAdd('周四有空')
  await other.onCommonAdd('周五有空')
  expect(other.common.map(({ value }) => value)).toEqual(['周四有空', '周五有空'])
})

test('Phrases.onCommonRemove() removes only the chosen phrase, also after other removals', async () => {
  appModel.user = { _id: 'other' }
  const phrases = new Phrases({ list: 'phrases', first: [] })
  const removeAt = (at: number) => phrases.onCommonRemove(phrases.common.at(at) ?? { key: '', value: '' })
  for (const text of ['一', '二']) await phrases.onCommonAdd(text)
  await removeAt(0)
  await phrases.onCommonAdd('三')
  await removeAt(-1)
  expect(phrases.common.map(({ value }) => value)).toEqual(['二'])
})

test('Phrases.onCommonEdit() changes only the chosen phrase', async () => {
  appModel.user = { _id: 'third' }
  const form = jest.spyOn(nav, 'go').mockResolvedValue(undefined)
  const phrases = new Phrases({ list: 'phrases', first: [] })
  for (const text of ['一', '二', '三']) await phrases.onCommonAdd(text)
  phrases.onCommonEditPress(phrases.common[1] ?? { key: '', value: '' })
  const given = { mod: 'common', fromModel: phrases, commonText: '二', commonKey: '0002' }
  expect(form.mock.lastCall).toEqual(['positionDescriptionItem', given])
  await phrases.onCommonEdit(given.commonKey, '贰')
  expect(phrases.common.map(({ value }) => value)).toEqual(['一', '贰', '三'])
})
