import { observable } from 'mobx'
import { unsaved } from '#/platform/unsaved'
import { keptForms } from './keptForms'

class Post {
  @observable accessor text = ''
  readonly photos = { toKeep: [] as string[] }
}
const form = (model: Post, id = '1') => ({ scene: 'publish', params: { id }, model })

const leave = async () => {
  const model = new Post()
  model.text = '在东京'
  model.photos.toKeep = ['photo']
  await keptForms.keep('me', [form(model)])
}
const comeBack = async (user = 'me') => {
  await unsaved.find()
  const model = new Post()
  keptForms.giveBack(user, form(model))
  return model
}

beforeEach(() => jest.useFakeTimers({ now: new Date('2026-12-24T00:00'), doNotFake: ['queueMicrotask'] }))

test('what the system has ended with the app is there for half an hour, and once', async () => {
  await leave()
  jest.setSystemTime(new Date('2026-12-24T00:20'))
  const model = await comeBack()
  expect([model.text, model.photos.toKeep]).toEqual(['在东京', ['photo']])
  expect((await comeBack()).text).toBe('')

  await leave()
  jest.setSystemTime(new Date('2026-12-24T01:20'))
  expect((await comeBack()).text).toBe('')
})

test('what one person has written nobody else finds on the phone, nor they themselves in another form', async () => {
  await leave()
  const { text, photos } = await comeBack('somebody else')
  expect([text, photos.toKeep, keptForms.left('somebody else')]).toEqual(['', [], []])
  expect(keptForms.left('me')).toMatchObject([{ scene: 'publish' }])
  const another = new Post()
  keptForms.giveBack('me', form(another, '2'))
  expect(another.text).toBe('')
})

test('what the form loads does not take its place, what the person writes does', async () => {
  await leave()
  const model = await comeBack()
  await Promise.resolve()
  model.text = 'from the server'
  const loaded = model.text
  await Promise.resolve()
  expect([loaded, model.text]).toEqual(['from the server', '在东京'])
  unsaved.touched?.()
  model.text = '在大阪'
  await Promise.resolve()
  expect(model.text).toBe('在大阪')
})
