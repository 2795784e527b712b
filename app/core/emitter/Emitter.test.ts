import { channel } from '#/platform/channel'
import { emitter } from './Emitter'

test('an event of the emitter has one listener until it is removed; later ones are ignored', () => {
  const events: unknown[] = []
  emitter.emit('recruitKind', 'arbeit')
  emitter.addListener('recruitKind', kind => events.push(['first', kind]))
  emitter.addListener('recruitKind', kind => events.push(['second', kind]))
  emitter.emit('recruitKind', 'itcase')
  channel.send('recruitKind', 'employee')
  emitter.removeListener('recruitKind')
  emitter.emit('recruitKind', 'arbeit')
  expect(events).toEqual([
    ['first', 'itcase'],
    ['first', 'employee'],
  ])
})

test('emitter.emit() does not reach listeners of the channel if the emitter has no listener', () => {
  const events: unknown[] = []
  const direct = channel.listen('reloadChat', () => events.push('direct'))
  emitter.emit('reloadChat')
  direct.remove()
  expect(events).toEqual([])
})
