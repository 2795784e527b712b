import { nav, toast } from '#/core/ServiceHub'
import { server } from '#/testing/server'
import { CountryModel } from './CountryModel'

const country = (_id: string, continentCode: string) => ({ _id, continentCode, continentJname: `州${continentCode}` })

const opened = async (given?: string) => {
  server.answers['/api/country/list'] = { items: [country('cn', '30'), country('fr', '150'), country('jp', '30')] }
  const model = new CountryModel({ country: given })
  await model.initData()
  return model
}

const told: unknown[] = []
beforeEach(() => {
  jest.restoreAllMocks()
  told.length = 0
  jest.spyOn(toast, 'show').mockImplementation(text => void told.push(text))
  jest.spyOn(toast, 'confirm').mockImplementation((_, question) => void told.push(question))
  jest.spyOn(nav, 'ok').mockImplementation(answer => void told.push(answer))
  jest.spyOn(nav, 'cancel').mockImplementation(() => void told.push('closed'))
})

test('CountryModel unfolds the continent of the chosen country, one at a time', async () => {
  const model = await opened('fr')
  expect(model.continents.map(({ countries }) => countries.length)).toEqual([2, 1])
  expect(model.nowSelectContinent).toBe('150')
  model.onContinentPress('30')
  model.onContinentPress('30')
  expect(model.nowSelectContinent).toBe('')
  expect((await opened('gone')).nowSelectContinent).toBe('30')
})

test('CountryModel requires a country, and asks before a changed choice is discarded', async () => {
  const model = await opened('fr')
  model.onCountryPress('fr')
  model.onNextPress()
  void model.exit.leave()
  model.onCountryPress('jp')
  model.onNextPress()
  expect(told).toEqual(['国籍を選んでください', '入力内容を破棄しますか？', { country: 'jp' }])
})
