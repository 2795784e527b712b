import type { OfferedPosition } from '#/core/behavior/recommendation'
import { im } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { settled } from '#/testing/settled'
import { RecommendPositionModel } from './RecommendPositionModel'

const offer = (boss: string, selected: boolean) => ({ _id: `of ${boss}`, type: '0', boss, selected }) as OfferedPosition
const resume = (id: string) => ({ id, name: id, type: 'pdf', size: 1, at: '' })

test('only the chosen resume goes out, and only for the chosen positions', async () => {
  const sent: string[] = []
  jest.spyOn(im, 'sendRecommendPosition').mockImplementation(async (to, message, kind) => {
    sent.push([to, kind, typeof message === 'object' && 'at' in message ? message.id : ''].join(' ').trim())
  })
  appModel.user = { _id: 'me', phone: '1' }
  appModel.recommandData = [offer('a', true), offer('b', false)]
  appModel.userAttachResumeFile = [resume('first'), { ...resume('second'), isChecked: true }]
  const model = new RecommendPositionModel()
  model.onPressSendResume()
  for (let turn = 0; turn < 200 && model.positions.length; turn++) await settled(10)
  expect(sent).toEqual(['a card', 'a attachment second'])
})
