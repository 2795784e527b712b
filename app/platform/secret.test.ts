import { secret } from './secret'
import { storage } from './storage'

const mockKept = new Map<string, string>()
jest.mock('expo-secure-store', () => ({
  getItemAsync: async (key: string) => mockKept.get(key) ?? null,
  setItemAsync: async (key: string, value: string) => void mockKept.set(key, value),
  deleteItemAsync: async (key: string) => void mockKept.delete(key),
}))

/** Everything in the unencrypted store. */
const inTheClear = async () => JSON.stringify(await Promise.all((await storage.keys()).map(storage.get)))

test('a secret is read back by its key and never lies there in the clear', async () => {
  await secret.set('$cookie', 'light.sid=abc')
  expect(await secret.get('$cookie')).toBe('light.sid=abc')
  expect(await inTheClear()).not.toContain('abc')
  await secret.remove('$cookie')
  expect([await secret.get('$cookie'), mockKept.size]).toEqual([null, 0])
})

test('one that an earlier version left in the clear is protected when it is read', async () => {
  await storage.set('$cookie', 'light.sid=abc')
  expect([await secret.get('$cookie'), await secret.get('$cookie')]).toEqual(['light.sid=abc', 'light.sid=abc'])
  expect(await inTheClear()).not.toContain('abc')
})

test('what an earlier installation left in the credential store is nobody’s', async () => {
  await secret.set('$cookie', 'light.sid=abc')
  await storage.remove('$cookie')
  expect(await secret.get('$cookie')).toBeNull()
})
