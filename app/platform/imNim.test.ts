import type { ImOptions } from './im'
import { nim } from './imNim'
import { loadSdk } from './imSdk'

jest.mock('./imSdk')

test('a refused token is an error, which fetches a new one; a lost line is none', async () => {
  const getInstance = jest.fn()
  jest.mocked(loadSdk).mockResolvedValue({ NIM: { getInstance } })
  const onerror = jest.fn()
  const ondisconnect = jest.fn()
  await nim.getInstance({ logFunc: console, onerror, ondisconnect } as unknown as ImOptions)
  const [options] = getInstance.mock.calls[0]
  options.ondisconnect({ code: 'kicked' })
  options.ondisconnect()
  expect([onerror, ondisconnect].map(({ mock }) => mock.calls.length)).toEqual([0, 2])
  options.ondisconnect({ code: 302 })
  expect(onerror).toHaveBeenCalledWith({ code: 302 })
})
