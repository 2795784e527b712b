import { files } from './files'

jest.mock('./os', () => ({ os: 'android' }))
const mockOpened: string[] = []
jest.mock('expo-file-system', () => ({
  Paths: { cache: { uri: 'file:///data/caches/' } },
  File: class {
    constructor(address: string) {
      mockOpened.push(address)
    }
    bytes = async () => new Uint8Array()
  },
}))

test('a name that means something else in an address still leads to its file', async () => {
  const address = files.address(files.inCaches('C# 100%.pdf'))
  const form = { append: (_field: string, part: { bytes(): unknown }) => part.bytes() }
  await files.attach(form as never, 'files', { address, name: '', type: '' })
  expect(mockOpened).toEqual(['file:///data/caches/C%23%20100%25.pdf'])
})
