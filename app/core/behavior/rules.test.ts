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
  ['no without any records', {}, false],
  ['no if switched off', { isOn: false, views: seen(11) }, false],
  ['yes if the last one was yesterday, even without records', { lastTime: now - DAY }, true],
  ['no if the last one was earlier today', { lastTime: today, views: seen(11) }, false],
  ['yes if the last one was late yesterday', { lastTime: today - 1 }, true],
  ['no without records if the last one was 7 days ago', { lastTime: now - 7 * DAY }, false],
  ['no without records if the last one lies in the future', { lastTime: now + 2 * DAY }, false],
  ['yes with 11 views if the last one lies in the future', { lastTime: now + 2 * DAY, views: seen(11) }, true],
  ['no if the clock was set back an hour today', { lastTime: now + HOUR, views: seen(11) }, false],

  ['no if paused 30 days ago', { isPaused: true, lastTime: now - 30 * DAY, views: seen(11) }, false],
  [
    'yes if paused more than 30 days ago, and the pause ends',
    { isPaused: true, lastTime: now - 30 * DAY - 1, views: seen(11) },
    true,
    'over',
  ],
  [
    'no if paused at a time in the future, and the pause begins now',
    { isPaused: true, lastTime: now + 2 * DAY, views: seen(11) },
    false,
    'begins',
  ],
  ['yes if paused without a time, and the pause begins now', { isPaused: true, views: seen(11) }, true, 'begins'],

  ['yes with a resume sent today', { messages: resume(today) }, true],
  ['no with a resume sent yesterday', { messages: resume(today - 1) }, false],
  ['no with a resume refused today', { messages: resume(now, { sendAttachmentConfirm: 'deny', fileId: null }) }, false],

  ['no with views of 10 positions', { views: seen(10) }, false],
  ['yes with views of 11 positions', { views: seen(11) }, true],
  ['no with 11 views of 10 positions', { views: [...seen(10), ...seen(1)] }, false],
  ['yes with views of 11 positions six days ago', { views: seen(11, sixDaysBefore) }, true],
  ['no with views of 11 positions earlier than six days ago', { views: seen(11, sixDaysBefore - 1) }, false],
  [
    'no with views of 11 pages that are no positions',
    { views: seen(11).map(view => ({ ...view, type: 'page' })) },
    false,
  ],

  ['no with three messages to two people', { messages: sent(['a', 'b', 'a']) }, false],
  ['yes with three messages to three people', { messages: sent(['a', 'b', 'c']) }, true],
  [
    'no with three messages received',
    { messages: sent(['a', 'b', 'c']).map(m => ({ ...m, actionType: 'receive' })) },
    false,
  ],
]

test.each(cases)('judge() decides whether to request job recommendations: %s', (...[, behaviour, ask, pause]) => {
  const nothing = { isOn: true, isPaused: false, lastTime: -1, views: [], messages: [] }
  const verdict = judge({ ...nothing, ...behaviour }, now)
  expect([verdict.ask, verdict.pause]).toEqual([ask, pause])
})
