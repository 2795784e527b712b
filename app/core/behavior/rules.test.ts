import { DAY, HOUR } from '#/core/helper/time'
import type { MessageRecord, ViewRecord } from '#/core/storage/records/behavior'
import { type Behaviour, judge } from './rules'

const now = new Date(2026, 3, 10, 15).getTime()
const today = new Date(2026, 3, 10).getTime()
const sixDaysBefore = new Date(2026, 3, 4).getTime()

const seen = (count: number, time = now): ViewRecord[] =>
  Array.from({ length: count }, (_, index) => ({
    id: `${index}`,
    action: 'view',
    type: 'position',
    positionId: `p${index}`,
    pageName: 'position',
    periodTime: 0,
    time,
  }))
const sent = (peers: string[], time = now): MessageRecord[] =>
  peers.map((to, index) => ({
    id: `${index}`,
    action: 'message',
    actionType: 'send',
    textType: 'text',
    data: { text: '' },
    to,
    time,
  }))
const resume = (time: number, more: object = {}): MessageRecord[] =>
  sent(['a'], time).map(record => ({
    ...record,
    textType: 'attachment',
    data: { sendAttachmentConfirm: 'accept', fileId: 'f', ...more },
  }))

const cases: [what: string, behaviour: Partial<Behaviour>, ask: boolean, pause?: 'begins' | 'over'][] = [
  ['nothing noted', {}, false],
  ['switched off', { isOn: false, views: seen(11) }, false],
  ['recommended yesterday, nothing noted', { lastTime: now - DAY }, true],
  ['recommended earlier today', { lastTime: today, views: seen(11) }, false],
  ['recommended late yesterday', { lastTime: today - 1 }, true],
  ['recommended 7 days ago', { lastTime: now - 7 * DAY }, false],
  ['the time lies in the future', { lastTime: now + 2 * DAY }, false],
  ['the time lies in the future, with views', { lastTime: now + 2 * DAY, views: seen(11) }, true],
  ['the clock was set back an hour today', { lastTime: now + HOUR, views: seen(11) }, false],

  ['paused 30 days ago', { isPaused: true, lastTime: now - 30 * DAY, views: seen(11) }, false],
  ['paused longer ago', { isPaused: true, lastTime: now - 30 * DAY - 1, views: seen(11) }, true, 'over'],
  ['paused at a time in the future', { isPaused: true, lastTime: now + 2 * DAY, views: seen(11) }, false, 'begins'],
  ['paused, without a time yet', { isPaused: true, views: seen(11) }, true, 'begins'],

  ['a resume sent today', { messages: resume(today) }, true],
  ['a resume sent yesterday', { messages: resume(today - 1) }, false],
  ['a resume refused today', { messages: resume(now, { sendAttachmentConfirm: 'deny', fileId: null }) }, false],

  ['10 positions', { views: seen(10) }, false],
  ['11 positions', { views: seen(11) }, true],
  ['10 positions, one of them twice', { views: [...seen(10), ...seen(1)] }, false],
  ['11 positions six days ago', { views: seen(11, sixDaysBefore) }, true],
  ['11 positions earlier than that', { views: seen(11, sixDaysBefore - 1) }, false],
  ['11 pages', { views: seen(11).map(view => ({ ...view, type: 'page' })) }, false],

  ['three messages to two people', { messages: sent(['a', 'b', 'a']) }, false],
  ['three messages to three people', { messages: sent(['a', 'b', 'c']) }, true],
  ['three messages received', { messages: sent(['a', 'b', 'c']).map(m => ({ ...m, actionType: 'receive' })) }, false],
]

test.each(cases)('%s', (...[, behaviour, ask, pause]) => {
  const nothing = { isOn: true, isPaused: false, lastTime: -1, views: [], messages: [] }
  const verdict = judge({ ...nothing, ...behaviour }, now)
  expect([verdict.ask, verdict.pause]).toEqual([ask, pause])
})
