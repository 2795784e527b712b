import { places } from '#/core/router/places'
import { router } from '#/core/router/router'
import { mountedScreens } from '#/core/screen/mountedScreens'
import { begunForms } from './openForms'

const exit = (isChanged: boolean) => ({ exit: { leave: () => {}, isHeld: isChanged, isChanged } })

test('begunForms() includes the unchanged forms below a changed one', () => {
  const models = {
    publishPosition: exit(true),
    positionDescription: exit(false),
    workExperience: exit(true),
    positionDescriptionHireType: exit(false),
  }
  const names = Object.keys(models)
  for (const [name, model] of Object.entries(models)) places.set(model, name)
  jest.spyOn(router, 'routes').mockReturnValue(names.map(name => ({ key: name, name, params: {} })))
  jest
    .spyOn(mountedScreens, 'get')
    .mockImplementation(name => Object.entries(models).find(([key]) => key === name)?.[1])
  expect(begunForms().map(({ scene }) => scene)).toEqual(names.slice(0, 3))
})
