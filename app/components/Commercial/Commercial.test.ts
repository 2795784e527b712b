import { pictures } from '#/components/CacheImage/pictures'
import { appModel } from '#/core/store/AppModel'
import { lastPress } from '#/platform/lastPress'
import { storage } from '#/platform/storage'
import { flushPromises } from '#/testing/flushPromises'
import { Commercial } from './Commercial'

const get = jest.spyOn(pictures, 'get')

const opened = async (item: object) => {
  const commercial = new Commercial({ key: '$homepageC', flag: 'showHomepageC' })
  await commercial.load(Promise.resolve(item))
  return commercial
}

beforeEach(async () => {
  get.mockReturnValue({ url: 'a' })
  await storage.remove('$homepageC')
  appModel.showHomepageC = 'init'
  appModel.isNewVersion = true
})

test.each([
  ['shown if "show" is true', { show: true }, true],
  ['hidden if "show" is a string', { show: 'true' }, false],
  ['hidden if it advertises an app update that is installed', { show: true, toPageType: 'appStore' }, false],
  ['hidden without a record', {}, false],
])('Commercial: the pop-up is %s', async (_, item, isShown) => {
  expect((await opened(item)).isShown).toBe(isShown)
})

test('Commercial: a closed pop-up stays closed until the next launch, unless its picture changes', async () => {
  const picture = { show: true, close: 'allow', image: 'a' }
  const first = await opened(picture)
  await first.onClose()
  first.again()
  expect([first.isShown, (await opened(picture)).isShown]).toEqual([false, false])
  expect((await opened({ ...picture, image: 'b' })).isShown).toBe(true)
  appModel.showHomepageC = 'init'
  expect((await opened(picture)).isShown).toBe(true)
})

test('Commercial: a pop-up with close "once" reopens each time its tab is entered', async () => {
  const commercial = await opened({ show: true, close: 'once', image: 'a' })
  await commercial.onClose()
  expect(commercial.isShown).toBe(false)
  commercial.again()
  await flushPromises()
  expect(commercial.isShown).toBe(true)
})

test.each([
  ['the user is touching the screen', () => lastPress.noteTouch(performance.now() + 1)],
  ['its picture loads too slowly', () => get.mockReturnValue(undefined)],
])('Commercial: the pop-up waits until the tab is entered again if %s', async (_, begin) => {
  jest.useFakeTimers()
  const commercial = new Commercial({ key: '$homepageC', flag: 'showHomepageC' })
  begin()
  void commercial.load(Promise.resolve({ show: true, image: 'a' }))
  await jest.advanceTimersByTimeAsync(5000)
  get.mockReturnValue({ url: 'a' })
  expect(commercial.isShown).toBe(false)
  commercial.again()
  await jest.advanceTimersByTimeAsync(1)
  expect(commercial.isShown).toBe(true)
})

test('Commercial: a postponed pop-up does not open if it was closed or withdrawn meanwhile', async () => {
  const picture = { show: true, close: 'allow', image: 'a' }
  const isTouched = jest.spyOn(lastPress, 'isTouchedSince').mockReturnValue(false)
  const commercial = await opened(picture)
  const isBackAfter = async (step: () => Promise<unknown>) => {
    isTouched.mockReturnValue(true)
    await commercial.load(Promise.resolve(picture))
    await step()
    isTouched.mockReturnValue(false)
    commercial.again()
    await flushPromises()
    return commercial.isShown
  }
  expect(await isBackAfter(commercial.onClose)).toBe(false)
  appModel.showHomepageC = 'init'
  expect(await isBackAfter(() => commercial.load(Promise.resolve({ ...picture, show: false })))).toBe(false)
  isTouched.mockRestore()
})
