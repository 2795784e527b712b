import { companies } from './history'

const period = (start: string, end: string) => ({ start, end })

test('companies.order sorts present companies first, then by the latest end and start', () => {
  const a = period('201904', '202003')
  const b = period('202004', '現在')
  const c = period('202104', '現在')
  const d = period('201804', '202003')
  expect([d, a, b, c].sort(companies.order)).toEqual([c, b, a, d])
})
