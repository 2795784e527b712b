import { render, waitFor } from '@testing-library/react-native'
import { net } from '#/core/ServiceHub'
import { alert } from '#/platform/alert'
import { photos } from '#/platform/photos'
import { ImagesOpen } from './ImagesOpen'
import { savePhoto } from './savePhoto'
import { ZoomImageModal } from './ZoomImageModal'

jest.mock('#/platform/alert', () => ({ alert: jest.fn() }))
jest.mock('#/platform/photos', () => ({ photos: { save: jest.fn() } }))
jest.mock('./ZoomImageModal', () => ({ ZoomImageModal: jest.fn(() => null) }))

test('ImagesOpen shows the downloaded files, and opens no viewer without pictures', async () => {
  jest.spyOn(net, 'download').mockImplementation(async ({ key }) => `/caches/${key}.png`)
  await render(<ImagesOpen images={[]} />)
  await render(<ImagesOpen images={['a', 'b']} index={1} />)
  const zoomImages = [{ url: '/caches/a.png' }, { url: '/caches/b.png' }]
  await waitFor(() => {
    const [first] = jest.mocked(ZoomImageModal).mock.lastCall ?? []
    expect(first).toMatchObject({ isShowImage: true, currShowImgIndex: 1, zoomImages })
  })
  expect(jest.mocked(ZoomImageModal).mock.calls.every(([{ zoomImages }]) => zoomImages.length)).toBe(true)
})

test.each([
  ['"保存成功" after saving', () => Promise.resolve('saved' as const), [['', '保存成功']]],
  [
    'advice on the settings without permission',
    () => Promise.resolve('denied' as const),
    [['提示', '请点击“设置>照片”，允许Kivo访问您的相册。', expect.anything()]],
  ],
  ['no dialog of its own after a failure', () => Promise.reject(new Error('full')), []],
])('savePhoto() shows %s', async (_, save, said) => {
  jest.mocked(alert).mockClear()
  jest.mocked(photos.save).mockImplementation(save)
  await savePhoto('/caches/a.png')
  expect(jest.mocked(alert).mock.calls).toEqual(said)
})
