import { itcase } from '#/core/ServiceHub'

const mockLoaded = jest.fn()
jest.mock('#/data/places/stations.json', () => {
  mockLoaded()
  return jest.requireActual('#/data/places/stations.json')
})

test('getWorkPlace() loads the table of stations only for an IT case with a station', async () => {
  expect(await itcase.getWorkPlace({ workPlace: true })).toBe('在宅')
  expect(mockLoaded).not.toHaveBeenCalled()
  expect(await itcase.getWorkPlace({ station: '1130208' })).toBe('新宿')
  expect(mockLoaded).toHaveBeenCalledTimes(1)
})
