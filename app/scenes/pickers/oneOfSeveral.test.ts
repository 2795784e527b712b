import { router } from '#/core/router/router'
import { nav } from '#/core/ServiceHub'
import { ChooseCityModel } from './ChooseCity/ChooseCityModel'
import { ChooseCityMultiModel } from './ChooseCityMulti/ChooseCityMultiModel'
import { LineModel } from './Line/LineModel'

const take = jest.fn()

/** Deselecting in each picker, with the result for the opener. */
const cases = {
  'one of three prefectures': [
    () => {
      const picker = new ChooseCityMultiModel({ area: ['130001', '270008', '470007'] })
      picker.onAreaPress('270008')
      picker.onConfirm()
    },
    { area: ['130001', '470007'] },
  ],
  'the only prefecture': [
    () => new ChooseCityModel({ mod: 'hope', area: '130001' }).onAreaPress('130001'),
    { area: '' },
  ],
  'a line that is subscribed to': [
    () => {
      const locationModel = { saveChanel: take, updateChanel: take, removeChanel: take }
      new LineModel({ mod: 'arbeit', arbeitModel: {}, locationModel, chanelLineCode: '28001' }).onClearPress()
    },
    '28001',
    '',
  ],
} satisfies { [what: string]: [press: () => unknown, ...heard: unknown[]] }

test.each(Object.entries(cases))('deselecting %s in its picker leaves the others', async (_, [press, ...heard]) => {
  jest.spyOn(nav, 'ok').mockImplementation(take)
  jest.spyOn(nav, 'cancel').mockReturnValue()
  jest.spyOn(router, 'backTo').mockReturnValue()
  take.mockClear()
  await press()
  expect(take.mock.calls).toEqual([heard])
})
