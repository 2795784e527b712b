import { appModel } from '#/core/store/AppModel'
import { storage } from '#/platform/storage'
import { Commercial } from './Commercial'

const opened = async (item: object) => {
  const commercial = new Commercial({ key: '$homepageC', flag: 'showHomepageC' })
  await commercial.load(Promise.resolve(item))
  return commercial
}

beforeEach(async () => {
  await storage.remove('$homepageC')
  appModel.showHomepageC = 'init'
  appModel.isNewVersion = true
})

test.each([
  ['one that is to be shown', { show: true }, true],
  ['one whose sign is a text', { show: 'true' }, false],
  ['an update that the phone has', { show: true, toPageType: 'appStore' }, false],
  ['none', {}, false],
])('%s', async (_, item, isShown) => {
  expect((await opened(item)).isShown).toBe(isShown)
})

test('closed for good, a picture stays away until the next launch, and another one does not', async () => {
  const picture = { show: true, close: 'allow', image: 'a' }
  const first = await opened(picture)
  await first.onClose()
  first.again()
  expect([first.isShown, (await opened(picture)).isShown]).toEqual([false, false])
  expect((await opened({ ...picture, image: 'b' })).isShown).toBe(true)
  appModel.showHomepageC = 'init'
  expect((await opened(picture)).isShown).toBe(true)
})

test('one that may not be closed for good comes back whenever its tab is entered', async () => {
  const commercial = await opened({ show: true, close: 'once', image: 'a' })
  await commercial.onClose()
  expect(commercial.isShown).toBe(false)
  commercial.again()
  expect(commercial.isShown).toBe(true)
})
