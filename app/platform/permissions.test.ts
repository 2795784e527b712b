import { type Permission, permissions } from './permissions'

const mockAnswer = jest.fn()
/** Native halves of the packages, whose own JavaScript runs. */
function mockSystem(module: string) {
  const calls = (name: string, permission: Permission) => ({
    [`get${name}PermissionsAsync`]: async () => mockAnswer('look', permission),
    [`request${name}PermissionsAsync`]: async () => mockAnswer('ask', permission),
  })
  if (module === 'ExponentImagePicker') return { ...calls('MediaLibrary', 'photos'), ...calls('Camera', 'camera') }
  if (module === 'ExpoLocation') return calls('Foreground', 'location')
  if (module === 'ExpoNotificationPermissionsModule') return calls('', 'notifications')
  throw new Error(`${module} is not needed for a question`)
}
jest.mock('expo', () => ({ ...jest.requireActual('expo'), requireNativeModule: (name: string) => mockSystem(name) }))

test.each<Permission>(['photos', 'camera', 'location', 'notifications'])(
  'on iOS, permissions.ask("%s") shows the system dialog, and is blocked after a refusal',
  async permission => {
    mockAnswer.mockClear()
    mockAnswer.mockResolvedValueOnce({ granted: false, canAskAgain: true })
    expect(await permissions.state(permission)).toBe('denied')
    const answers = [true, false].map(granted => ({ granted, canAskAgain: false }))
    for (const answer of answers) mockAnswer.mockResolvedValueOnce(answer)
    expect([await permissions.ask(permission), await permissions.ask(permission)]).toEqual(['granted', 'blocked'])
    expect(mockAnswer.mock.calls).toEqual(['look', 'ask', 'ask'].map(what => [what, permission]))
  },
)
