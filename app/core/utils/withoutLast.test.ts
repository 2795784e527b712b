import { withoutLast } from './withoutLast'

const cases: [text: string, left: string][] = [
  ['', ''],
  ['好的', '好'],
  ['好😀', '好'],
  ['好🤔', '好'],
  ['好👍🏽', '好'],
  ['好❤️', '好'],
  ['好👨‍👩‍👧', '好'],
  ['好🇨🇳🇯🇵', '好🇨🇳'],
  ['一\n二', '一\n'],
]

test.each(cases)('withoutLast(%j) is %j', (text, left) => {
  expect(withoutLast(text)).toBe(left)
})
