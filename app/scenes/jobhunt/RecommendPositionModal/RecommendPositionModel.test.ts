import { waitFor } from '@testing-library/react-native'
import type { OfferedPosition } from '#/core/behavior/recommendation'
import { im } from '#/core/ServiceHub'
import { onDevice } from '#/core/storage/onDevice'
import { appModel } from '#/core/store/AppModel'
import { RecommendPositionModel } from './RecommendPositionModel'

const offer = (boss: string, selected: boolean) => ({ _id: `of ${boss}`, type: '0', boss, selected }) as OfferedPosition
const resume = (id: string) => ({ id, name: id, type: 'pdf', size: 1, at: '' })

test('only the chosen resume goes out, once, and only for the chosen positions', async () => {
  const sent: string[] = []
  let isBroken = true
  jest.spyOn(im, 'sendRecommendPosition').mockImplementation(async (to, message, kind) => {
    if (to === 'd' && kind === 'attachment' && isBroken) throw new Error('no line')
    sent.push([to, kind, typeof message === 'object' && 'at' in message ? message.id : ''].join(' ').trim())
  })
  appModel.user = { _id: 'me', phone: '1', greetC: { isOpen: false, key: 'greeting' } }
  appModel.recommandData = [
    offer('a', true),
    offer('b', false),
    { ...offer('c', true), clickable: false },
    offer('d', true),
  ]
  appModel.userAttachResumeFile = [resume('first'), { ...resume('second'), isChecked: true }]
  const model = new RecommendPositionModel()
  model.onPressSendResume()
  await waitFor(() => expect(model.positions.map(({ boss }) => boss)).toEqual(['b', 'c', 'd']))
  isBroken = false
  await waitFor(() => {
    model.onPressSendResume()
    expect(model.positions).toEqual([])
  })
  expect(sent).toEqual(['a card', 'a attachment second', 'd card', 'd attachment second'])
  const stamped = async () => (await onDevice.behavior.recommended.read()).map(({ _id }) => _id)
  await waitFor(async () => expect(await stamped()).toEqual(['of a', 'of d']))
})
