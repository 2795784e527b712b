import { toast } from '#/core/ServiceHub'
import { server } from '#/testing/server'
import { UploadGuideModel } from './UploadGuideModel'

beforeEach(() => {
  jest.useFakeTimers()
  server.asked = []
  server.sent = []
})

test('UploadGuideModel retries in silence to register its code until the server is back', async () => {
  const say = jest.spyOn(toast, 'show').mockReturnValue()
  server.answers['/api/sms/add'] = Object.assign(new Error('<html>'), { code: 502 })
  const page = new UploadGuideModel({ kind: 'computer' })
  page.open()
  await jest.advanceTimersByTimeAsync(4000)
  server.answers['/api/sms/add'] = {}
  await jest.advanceTimersByTimeAsync(60_000)
  const code = { data: expect.objectContaining({ code: page.code }) }
  expect(server.sent.filter(([call]) => call === 'POST /api/sms/add')).toEqual(
    Array.from({ length: 3 }, () => ['POST /api/sms/add', code]),
  )
  expect(say).toHaveBeenCalledTimes(1)
})

test('UploadGuideModel no longer registers its code after it was closed', async () => {
  server.answers['/api/sms/add'] = new Error('offline')
  const page = new UploadGuideModel({ kind: 'computer' })
  page.open()
  await jest.advanceTimersByTimeAsync(1000)
  page.close()
  await jest.advanceTimersByTimeAsync(60_000)
  expect(server.asked.filter(call => call === 'POST /api/sms/add')).toHaveLength(1)
})
