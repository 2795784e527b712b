import { type Permission, permissions } from './permissions'

const mockAsk = jest.fn()
function mockSystem() {
  return { look: async () => ({ granted: false, canAskAgain: true }), ask: () => mockAsk() }
}
jest.mock('expo-image-picker', () => {
  const { look, ask } = mockSystem()
  return {
    ...{ getMediaLibraryPermissionsAsync: look, requestMediaLibraryPermissionsAsync: ask },
    ...{ getCameraPermissionsAsync: look, requestCameraPermissionsAsync: ask },
  }
})
jest.mock('expo-location', () => {
  const { look, ask } = mockSystem()
  return { getForegroundPermissionsAsync: look, requestForegroundPermissionsAsync: ask }
})
jest.mock('expo-notifications', () => {
  const { look, ask } = mockSystem()
  return { getPermissionsAsync: look, requestPermissionsAsync: ask }
})

test.each<Permission>(['photos', 'camera', 'location', 'notifications'])(
  'an iPhone asks for %s only where the app does; after a refusal its settings alone help',
  async permission => {
    expect(await permissions.state(permission)).toBe('denied')
    const answers = [true, false].map(granted => ({ granted, canAskAgain: false }))
    for (const answer of answers) mockAsk.mockResolvedValueOnce(answer)
    expect([await permissions.ask(permission), await permissions.ask(permission)]).toEqual(['granted', 'blocked'])
  },
)
