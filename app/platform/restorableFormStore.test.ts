import type { StoredForm } from './restorableFormStore'
import { restorableFormStore } from './restorableFormStore.web'

const form: StoredForm = { user: 'me', scene: 'publish', params: '{}', values: {}, isEntry: true, at: Date.now() }

test('restorableFormStore keeps the stored form if the storage of the browser is full', () => {
  const removeItem = (key: string) => void Reflect.deleteProperty(localStorage, key)
  const setItem = (key: string, text: string) => {
    if (text.length > 200) throw new Error('QuotaExceededError')
    localStorage[key] = text
  }
  const getItem = (key: string) => localStorage[key]
  const methods = Object.entries({ getItem, setItem, removeItem }).map(([name, value]) => [name, { value }])
  Object.assign(globalThis, { localStorage: Object.create({}, Object.fromEntries(methods)) })
  const texts = () => Object.values(localStorage).join()
  restorableFormStore.persist([{ ...form, values: { text: '在东京' } }])
  restorableFormStore.persist([{ ...form, values: { text: '在东京'.repeat(99) } }])
  expect(texts()).toContain('在东京')
  restorableFormStore.persist([])
  expect(texts()).toBe('')
})

test('a form whose page was ended in the background reopens in its own window, not in a new one', async () => {
  const findIn = async (window: string | null) => {
    localStorage['unsaved-me-first'] = JSON.stringify({ isLeft: false, forms: [form] })
    Object.assign(globalThis, { history: { state: { window } }, sessionStorage: { getItem: () => null, setItem() {} } })
    await restorableFormStore.load()
    return restorableFormStore.read().map(({ mayComeBack }) => mayComeBack)
  }
  expect([await findIn('first'), await findIn(null)]).toEqual([[false], [true]])
})
