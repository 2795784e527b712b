import { server } from '#/testing/server'
import type { ResumeEducation } from '#contract'
import { type Change, changeResumeList, newestFirst } from './changeResumeList'

const kind = { field: 'education', same: ['school', 'start'], sort: newestFirst } as const
const entry = (school: string, start: string, more = {}): ResumeEducation => ({
  ...{ school, start, degree: '0005', end: '', major: '' },
  ...more,
})
const [b, a] = [entry('B', '2018'), entry('A', '2012', { reviewCheck: [] })]

test.each<[string, Change<ResumeEducation>, string[]]>([
  ['a further one takes its place', { after: entry('C', '2016') }, ['B', 'C', 'A']],
  ['one of long ago comes last', { after: entry('C', '1990以前') }, ['B', 'A', 'C']],
  ['one is changed', { before: entry('A', '2012'), after: entry('A2', '2020') }, ['A2', 'B']],
  [
    'one that was changed elsewhere stays beside',
    { before: entry('X', '2012'), after: entry('C', '2016') },
    ['B', 'C', 'A'],
  ],
  ['one whose answer was lost is not added again', { after: entry('A', '2012') }, ['B', 'A']],
  ['nor is a change of it', { before: entry('X', '2012'), after: entry('A', '2012') }, ['B', 'A']],
  [
    'one that has another name by now is still that one',
    { before: entry('X', '2012'), after: entry('C', '2016'), seen: [b, entry('X', '2012')] },
    ['B', 'C'],
  ],
  [
    'unless the person knows the other as well',
    { before: entry('X', '2012'), after: entry('C', '2016'), seen: [a, b, entry('X', '2012')] },
    ['B', 'C', 'A'],
  ],
  ['one goes', { before: entry('A', '2012') }, ['B']],
  ['one that has gone takes none with it', { before: entry('X', '2012') }, ['B', 'A']],
])('%s, whatever the screen knows of the others', async (_, change, schools) => {
  const sent = jest.fn()
  server.answers = { '/api/resume/get': { _id: 'r', education: [b, a] }, '/api/resume/update': sent }
  const list = await changeResumeList(kind, change)
  expect(list.map(({ school }) => school)).toEqual(schools)
  expect(sent.mock.lastCall[0].data).toEqual({ education: list })
  if (schools[0] === 'A2') expect(list[0]).toHaveProperty('reviewCheck')
})

test('the first entry makes the resume; a failed read writes nothing', async () => {
  server.answers = {}
  server.asked = []
  await changeResumeList(kind, { after: a })
  expect(server.asked).toEqual(['GET /api/resume/get', 'POST /api/resume/add'])
  server.answers['/api/resume/get'] = new Error('no line')
  server.asked = []
  await expect(changeResumeList(kind, { after: a })).rejects.toThrow()
  expect(server.asked).toEqual(['GET /api/resume/get'])
})
