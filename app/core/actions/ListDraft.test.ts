import { type EntryChange, ListDraft } from './ListDraft'

interface Job {
  company: string
  start: string
  text?: string
}
const kind = {
  same: ['company', 'start'],
  order: (one: Job, other: Job) => Number(other.start) - Number(one.start),
} as const
const job = (company: string, start: string, text = ''): Job => ({ company, start, text })
const a = job('A', '2012')
const b = job('B', '2018')
const c = job('C', '2016')
const twin = job('A', '2012', 'another')
const foreign = job('F', '2020')

test.each<[string, Job[], EntryChange<Job>, now: Job[], expected: Job[]]>([
  ['an added entry is sorted in', [b, a], { key: 2, after: c }, [b, a], [b, c, a]],
  [
    'an entry is changed, and one from another phone stays',
    [b, a],
    { key: 1, after: c },
    [b, foreign, a],
    [foreign, b, c],
  ],
  ['an entry is removed although the order has changed', [b, a], { key: 0 }, [a, b], [a]],
  ['removing an entry that is already gone removes no other', [b, a], { key: 1 }, [b], [b]],
  [
    'the second of two entries with the same name and start is changed',
    [a, twin],
    { key: 1, after: c },
    [a, twin],
    [c, a],
  ],
  ['the second of two entries with the same name and start is removed', [a, twin], { key: 1 }, [a, twin], [a]],
  [
    'the second of two with the same name and start is removed after the first has gone',
    [a, twin],
    { key: 1 },
    [twin],
    [],
  ],
  ['the second of two identical entries is changed', [a, a], { key: 1, after: twin }, [a, a], [a, twin]],
  ['an entry that is identical to another one is added', [a], { key: 1, after: a }, [a], [a, a]],
  ['an added entry that the server already has is not added again', [], { key: 0, after: a }, [b, a], [b, a]],
  [
    'an entry that another phone has renamed stays beside the changed one',
    [b, a],
    { key: 1, after: c },
    [b, foreign],
    [foreign, b, c],
  ],
  [
    'changing an entry that is gone leaves the other one with the same name',
    [a, twin],
    { key: 0, after: c },
    [twin],
    [c, twin],
  ],
  [
    'the second of two with the same name is removed, although another phone has changed it',
    [a, twin],
    { key: 1 },
    [a, job('A', '2012', 'elsewhere')],
    [a],
  ],
])('ListDraft.sent() merges changes into the list of the server: %s', (_, seen, change, now, expected) => {
  expect(new ListDraft<Job>(kind, seen).sent(now, [change])).toEqual(expected)
})

test.each<[string, EntryChange<Job>, EntryChange<Job>, arrived: Job[], refused: Job[]]>([
  ['an added entry is corrected', { key: 2, after: c }, { key: 2, after: b }, [b, a, a], [b, a, a]],
  [
    'an added entry that is identical to others is corrected',
    { key: 2, after: a },
    { key: 2, after: c },
    [c, a, a],
    [c, a, a],
  ],
  ['an added entry is removed', { key: 2, after: c }, { key: 2 }, [a, a], [a, a]],
  ['the first of two identical entries is corrected', { key: 0, after: twin }, { key: 0, after: c }, [c, a], [c, a]],
  ['the second of two identical entries is corrected', { key: 1, after: twin }, { key: 1, after: c }, [c, a], [c, a]],
  ['one of two identical entries is removed', { key: 0 }, { key: 0 }, [a], [a]],
  ['an entry is changed instead of removed', { key: 1 }, { key: 1, after: c }, [c, a], [c, a]],
])('ListDraft after a lost reply, whether the change was saved or not: %s', (_, first, second, arrived, refused) => {
  const retry = (hasArrived: boolean) => {
    const list = new ListDraft<Job>(kind, [a, a])
    const sent = list.sent([a, a], [first])
    const again = new ListDraft<Job>(kind, [a, a])
    // Simulates a restored form.
    again.toKeep = JSON.parse(JSON.stringify(list.toKeep))
    return again.sent(hasArrived ? sent : [a, a], [second])
  }
  expect([retry(true), retry(false)]).toEqual([arrived, refused])
})

test('ListDraft reads drafts of the former app version, and stores its own in the same form', () => {
  const seen = [
    { entry: b, key: 0 },
    { entry: a, key: 1 },
  ]
  const list = new ListDraft<Job>(kind, [b, a])
  expect(list.toKeep).toEqual({ versions: [seen], written: [] })
  // The former version has sent a change, whose reply was lost.
  const sent = [
    { entry: b, key: 0 },
    { entry: c, key: 1 },
  ]
  list.toKeep = JSON.parse(JSON.stringify({ versions: [seen, sent], written: [{ key: 1, entry: c }] }))
  expect(list.sent([b, c], [{ key: 1, after: twin }])).toEqual([b, twin])
})

test('ListDraft: an unsaved change that made two entries equal can be corrected', () => {
  const list = new ListDraft<Job>(kind, [b, a])
  list.sent([b, a], [{ key: 1, after: b }])
  expect(list.sent([b, a], [{ key: 1, after: c }])).toEqual([b, c])
})

test('ListDraft removes both of two identical entries', () => {
  expect(new ListDraft<Job>(kind, [b, a, a]).sent([b, a, a], [{ key: 1 }, { key: 2 }])).toEqual([b])
})

test('ListDraft.sent() with the same changes again returns the same list', () => {
  const list = new ListDraft<Job>(kind, [a, b])
  const changes = [{ key: 2, after: twin }, { key: 3 }, { key: 0 }]
  const sent = list.sent([b, foreign, a], changes)
  expect([sent, list.sent(sent, changes)]).toEqual([
    [foreign, b, twin],
    [foreign, b, twin],
  ])
  expect(list.sent(sent, [{ key: 2 }, ...changes.slice(1)])).toEqual([foreign, b])
})
