import { DAY } from '#/core/helper/time'
import type { ReviewPartnerList } from '#/core/storage/records/behavior'
import { isReviewDue, withMessage } from './partners'

const now = new Date(2026, 3, 10, 15).getTime()
const writtenTo = (peers: string[], time = now): ReviewPartnerList =>
  peers.reduce((list, to) => withMessage(list, 'mei', to, time, time), { _id: '', userList: [] } as ReviewPartnerList)
const five = ['a', 'b', 'c', 'd', 'e']

test.each([
  ['five people', writtenTo(five), -1, true],
  ['five messages to one', writtenTo(['a', 'a', 'a', 'a', 'a']), -1, false],
  ['asked 59 days ago', writtenTo(five), now - 59 * DAY, false],
  ['asked 61 days ago', writtenTo(five), now - 61 * DAY, true],
  ['asked in the future', writtenTo(five), now + 100 * DAY, true],
  ['written 31 days ago', writtenTo(five, now - 31 * DAY), -1, false],
])('%s', (_, list, askedAt, due) => expect(isReviewDue(list, askedAt, now)).toBe(due))

test("an old partner leaves the list, and another seeker's message replaces it", () => {
  const list = withMessage(writtenTo(['a'], now - 31 * DAY), 'mei', 'b', now, now)
  expect(list).toEqual({ _id: 'mei', userList: [{ to: 'b', time: now }] })
  expect(withMessage(list, 'lin', 'c', now, now)).toEqual({ _id: 'lin', userList: [{ to: 'c', time: now }] })
})
