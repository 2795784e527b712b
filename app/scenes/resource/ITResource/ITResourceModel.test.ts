import { pictures } from '#/components/CacheImage/pictures'
import { router } from '#/core/router/router'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { ITResourceModel } from './ITResourceModel'

beforeEach(() => {
  server.answers['/api/country/list'] = { items: [] }
})

test('ITResourceModel: a closed pop-up returns when the tab is entered again, not after a page', async () => {
  jest.spyOn(router, 'currentScene').mockReturnValue('corpITResource')
  jest.spyOn(pictures, 'get').mockReturnValue({ url: 'a' })
  server.answers['/api/banner/homepage'] = { items: [{ position: 'commercial', image: 'a', show: true }] }
  const { commercial, open, refresh } = new ITResourceModel()
  const isShownAfter = async (step: () => unknown) => {
    await step()
    await flushPromises(20)
    return commercial.isShown
  }
  expect([
    await isShownAfter(open),
    await isShownAfter(commercial.onClose),
    await isShownAfter(() => refresh(false)),
    await isShownAfter(() => refresh(true)),
  ]).toEqual([true, false, false, true])
})

test('ITResourceModel shows the figures of the day although the banners fail to load', async () => {
  server.answers['/api/banner/homepage'] = new Error('cut off')
  server.answers['/api/b2b/updates'] = { itcase: 3, ittalent: 2 }
  const model = new ITResourceModel()
  await model.open()
  expect(model.updates).toEqual({ itcase: 3, ittalent: 2 })
})
