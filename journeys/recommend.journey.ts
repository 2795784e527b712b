import { deepEqual, equal } from 'node:assert/strict'
import { signedInPhone } from './signedInPhone.ts'
import { until, untilStill } from './until.ts'
import { journey } from './world.ts'

const DAY = 24 * 60 * 60 * 1000

journey('positions are recommended after eleven views, at most once a day', async world => {
  const { store, people } = world.service
  const { page, start, me } = await signedInPhone(world, people.seeker)
  const home = page.getByRole('tab', { name: '首页' })
  await home.waitFor()

  const requests: { userId: string; viewData: object[]; lastRecommendTime: number }[] = []
  page.on('request', request => {
    if (request.url().endsWith('/api/position/recommendPosition')) requests.push(request.postDataJSON().data)
  })
  const positions = store.all('position', ({ status }) => status === '0').map(({ _id }) => _id)
  /** Records views as a position's page does: opened, read for three seconds, closed. */
  const viewPositions = async (from: number, to: number) => {
    for (const positionId of positions.slice(from, to)) {
      await page.evaluate(async id => {
        const log = new kivo.UserBehaviorLog()
        log.onRecordUserByView({ pageName: 'position', viewType: 'position', positionId: id })
        log.recordStartTime -= 3000
        log.onRecordUserByView({ type: 'end' })
        await log.onCheckDataIfCanRecommand()
      }, positionId)
    }
  }
  /** Waits for a number of requests, and checks that no further one follows. */
  const expectRequests = async (count: number) => {
    await until(() => requests.length >= count)
    await untilStill(page, () => requests.length)
    equal(requests.length, count)
  }

  await viewPositions(0, 10)
  await expectRequests(0)
  await viewPositions(10, 13)
  await expectRequests(1)
  const [first] = requests
  deepEqual([first?.userId, first?.viewData.length, first?.lastRecommendTime], [me, 11, -1])

  // The job-hunt tab stores the time of the last recommendation.
  await page.evaluate(() => localStorage.setItem('$cUserPositionRecommendTime', String(Date.now())))
  await start()
  await home.waitFor()
  await viewPositions(13, 16)
  await expectRequests(1)

  await page.clock.setFixedTime(Date.now() + DAY)
  await viewPositions(16, 19)
  await expectRequests(2)
})
