import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { PrivateSettingModel } from './PrivateSettingModel'

test.each([
  ['was never asked (none)', {}, {}, [false, false, false, false]],
  [
    'has agreed to all',
    { agreeSendAttachToB: true },
    { employee: true, arbeit: true, itcase: true },
    [true, true, true, true],
  ],
  ['has refused some', { agreeSendAttachToB: false }, { employee: false, arbeit: true }, [false, false, true, false]],
])('PrivateSettingModel shows the consents of a seeker who %s', async (_, resume, user, expected) => {
  appModel.user = { _id: 'me', phone: '1', setting: { identity: 'jobhunt' } }
  Object.assign(server.answers, { '/api/resume/get': resume, '/api/user/get': user })
  const model = new PrivateSettingModel()
  await model.fetch()
  const { sent, employee, arbeit, itcase } = model
  expect([sent, employee, arbeit, itcase].map(({ isOn }) => isOn)).toEqual(expected)
})
