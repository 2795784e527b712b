import { DAY } from '#/core/helper/time'
import type { ReviewPartnerList } from '#/core/storage/records/behavior'
import { isReviewDue, withMessage } from './partners'

const now = new Date(2026, 3, 10, 15).getTime()
const writtenTo = (peers: string[], time = now): ReviewPartnerList =>
  peers.reduce((list, to) => withMessage(list, 'mei', to, time, time), { _id: '', userList: [] } as ReviewPartnerList)
const five = ['a', 'b', 'c', 'd', 'e']

test.each([
  ['due after messages to five people', writtenTo(five), -1, true],
  ['not due after five messages to one person', writtenTo(['a', 'a', 'a', 'a', 'a']), -1, false],
  ['not due 59 days after the last request', writtenTo(five), now - 59 * DAY, false],
  ['due 61 days after the last request', writtenTo(five), now - 61 * DAY, true],
  ['due if the last request lies in the future', writtenTo(five), now + 100 * DAY, true],
  ['not due if the messages are 31 days old', writtenTo(five, now - 31 * DAY), -1, false],
])('isReviewDue(): an app store review is %s', (_, list, askedAt, due) =>
  expect(isReviewDue(list, askedAt, now)).toBe(due),
)

test('withMessage() drops partners after 30 days, and those of another user', () => {
  const list = withMessage(writtenTo(['a'], now - 31 * DAY), 'mei', 'b', now, now)
  expect(list).toEqual({ _id: 'mei', userList: [{ to: 'b', time: now }] })
  expect(withMessage(list, 'lin', 'c', now, now)).toEqual({ _id: 'lin', userList: [{ to: 'c', time: now }] })
})
