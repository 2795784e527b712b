import { Vibration } from 'react-native'
import { nav, toast } from '#/core/ServiceHub'
import { QRScannerModel } from './QRScannerModel'

const id = '0123456789abcdef01234567'
const ok = jest.spyOn(nav, 'ok').mockReturnValue()
const cancel = jest.spyOn(nav, 'cancel').mockReturnValue()
const say = jest.spyOn(toast, 'show').mockReturnValue()
const vibrate = jest.spyOn(Vibration, 'vibrate').mockReturnValue()

beforeEach(() => {
  jest.clearAllMocks()
  jest.useFakeTimers()
})

test.each([
  [`https://kivo.test/share/person.html/${id}`, { person: id, it: false }],
  [`itPerson.html/${id}`, { person: id, it: true }],
  [`/share/itTalent.html/${id}`, { talent: id }],
  [`/share/position.html/${id}`, { position: id, it: false }],
  [`/share/itposition.html/${id}`, { position: id, it: true }],
  [`/share/itPosition.html/${id}`, undefined],
  [`/share/person.html/${id}8`, undefined],
  [`/share/person.html/${id.slice(1)}`, undefined],
  [`/share/person.html/${id}/`, undefined],
  [id, undefined],
  [undefined, undefined],
])('QRScannerModel returns the record of a Kivo code, and refuses others: %s', (text, result) => {
  const model = new QRScannerModel()
  jest.advanceTimersByTime(3000)
  model.onSuccess(text)
  if (result) {
    expect(ok).toHaveBeenCalledWith(result)
  } else {
    expect(say).toHaveBeenCalledWith('無効のQRコードです')
    expect(cancel).toHaveBeenCalled()
  }
})

test('QRScannerModel reads a code that is in view from the start once, after three seconds', () => {
  const model = new QRScannerModel()
  const seen = setInterval(() => model.onRead(`person.html/${id}`), 100)
  jest.advanceTimersByTime(2900)
  expect([ok, vibrate, say].some(({ mock }) => mock.calls.length)).toBe(false)
  jest.advanceTimersByTime(1000)
  expect(ok).toHaveBeenCalledTimes(1)
  expect(vibrate).toHaveBeenCalledTimes(1)
  clearInterval(seen)
})
