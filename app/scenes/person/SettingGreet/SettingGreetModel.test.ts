import { session } from '#/core/state/session'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { SettingGreetModel } from './SettingGreetModel'

test('SettingGreetModel keeps the greeting chosen on another phone when greetings are turned on', async () => {
  session.cookie = 'mine'
  appModel.user = { _id: 'me' }
  let kept: object = {}
  server.answers['/api/user/get'] = () => kept
  server.answers['/api/user/update'] = ({ data }: { data: object }) => {
    kept = data
  }
  const model = new SettingGreetModel({ mod: 'recruit' })
  await model.open()
  kept = { greetB: { isOpen: false, key: 'theirs' } }
  await model.automatic.turn(true)
  expect(kept).toEqual({ greetB: { isOpen: true, key: 'theirs' } })
})

test('SettingGreetModel turns greetings off only if the chosen one is deleted', async () => {
  session.cookie = 'mine'
  appModel.user = { _id: 'me' }
  let kept: object = { greetB: { isOpen: true, key: 'chosen' } }
  server.answers['/api/user/get'] = () => kept
  server.answers['/api/user/update'] = ({ data }: { data: object }) => {
    kept = data
    return {}
  }
  const model = new SettingGreetModel({ mod: 'recruit' })
  await model.open()
  await model.onRemovePress('other')
  expect([kept, model.automatic.isOn]).toEqual([{ greetB: { isOpen: true, key: 'chosen' } }, true])
  await model.onRemovePress('chosen')
  expect([kept, model.automatic.isOn]).toEqual([{ greetB: { isOpen: false, key: '' } }, false])
})
