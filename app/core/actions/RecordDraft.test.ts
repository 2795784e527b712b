import { RecordDraft } from './RecordDraft'

test('RecordDraft.whole() merges changes of two phones, but keeps salary and place whole', () => {
  const before = {
    name: '契約管理',
    salary: { from: 60, to: 70 },
    discussion: false,
    projectSpace: { lang: ['java'], os: ['linux'] },
    language: { japanese: 'N1', english: 'none' },
    tags: { skill: ['java'], welfare: ['meals'] },
    city: 'tokyo',
    line: 'chuo',
    stationGroup: 'kanda',
    station: 'kanda',
  }
  const edited = new RecordDraft()
  edited.begin(before)
  const here = {
    ...before,
    salary: { from: 80, to: 80 },
    projectSpace: { lang: ['java'], os: [] },
    language: { japanese: 'N2', english: 'none' },
    tags: { skill: ['java'], welfare: [] },
    stationGroup: 'ueno',
    station: 'ueno',
  }
  const there = {
    ...before,
    name: '保険',
    discussion: true,
    projectSpace: { lang: ['go'], os: ['linux'] },
    language: { japanese: 'N1', english: 'business' },
    tags: { skill: ['go'], welfare: ['meals'] },
    city: 'osaka',
    line: 'loop',
    stationGroup: 'umeda',
    station: 'umeda',
  }
  expect(edited.whole(here, there)).toEqual({
    ...here,
    name: '保険',
    projectSpace: { lang: ['go'], os: [] },
    language: { japanese: 'N2', english: 'business' },
    tags: { skill: ['go'], welfare: [] },
  })
})

test('RecordDraft.changes() includes a name that is changed back after a lost reply', () => {
  const edited = new RecordDraft()
  edited.begin({ name: 'old', place: 'Tokyo' })
  expect([{ name: 'new' }, { name: 'old' }].map(change => edited.changes({ place: 'Tokyo', ...change }))).toEqual([
    { name: 'new' },
    { name: 'old' },
  ])
})
