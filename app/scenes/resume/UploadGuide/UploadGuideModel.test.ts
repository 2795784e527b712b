import { toast } from '#/core/ServiceHub'
import { server } from '#/testing/server'
import { UploadGuideModel } from './UploadGuideModel'

beforeEach(() => {
  jest.useFakeTimers()
  server.asked = []
  server.sent = []
})
afterEach(() => jest.useRealTimers())

test('a code that stands on the screen reaches the server once that is back, and nobody hears of each retry', async () => {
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

test('a page that was left registers its code no more', async () => {
  server.answers['/api/sms/add'] = new Error('offline')
  const page = new UploadGuideModel({ kind: 'computer' })
  page.open()
  await jest.advanceTimersByTimeAsync(1000)
  page.close()
  await jest.advanceTimersByTimeAsync(60_000)
  expect(server.asked.filter(call => call === 'POST /api/sms/add')).toHaveLength(1)
})
