import { folded } from './folded'
import { Writing } from './Writing'

test('folded() cuts a long text after 66 characters, but never within an emoji', () => {
  const long = (length: number) => '字'.repeat(length)
  expect([folded(long(66)), folded(long(67)), folded(`${long(65)}😀字`)]).toEqual([undefined, long(66), long(65)])
})

test('Writing keeps a draft for each comment or reply until it has been sent', async () => {
  const sent: unknown[] = []
  let isDown = true
  const writing = new Writing<{ id: string }>({
    draftOf: target => target?.id ?? '',
    send: async (text, target) => {
      if (isDown) throw Object.assign(new Error('no'), { code: 400 })
      sent.push([text, target?.id])
    },
  })
  const a = { id: 'a' }
  const b = { id: 'b' }
  writing.to(a)
  writing.write(' 你好 ')
  writing.to(b)
  expect(writing.text).toBe('')
  writing.write('谢谢')
  writing.to(a)
  await writing.send()
  expect([writing.text, writing.isOpen]).toEqual([' 你好 ', true])
  isDown = false
  await writing.send()
  expect([sent, writing.isOpen]).toEqual([[['你好', 'a']], false])
  writing.to(a)
  expect(writing.text).toBe('')
  writing.to(b)
  expect(writing.text).toBe('谢谢')
})

test('Writing.add() and removeLast() never cut an emoji in two', () => {
  const writing = new Writing({ send: async () => {} })
  writing.write('字'.repeat(499))
  writing.add('😀')
  expect(writing.text).toHaveLength(499)
  writing.write('字'.repeat(498))
  writing.add('😀')
  expect(writing.text).toHaveLength(500)
  writing.removeLast()
  expect(writing.text).toHaveLength(498)
})
