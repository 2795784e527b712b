import { TextSheet } from '#/components/TextSheet/TextSheet'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { EditCompanyV2Model } from './EditCompanyV2Model'

test('EditCompanyV2Model warns before it overwrites a text that a colleague has just saved', async () => {
  appModel.user.card = { company: 'c' }
  let stored = '旧的'
  server.answers['/api/company/get'] = () => ({ _id: 'c', description: stored })
  server.answer('/api/company/update', ({ data }: { data: { description: string } }) => {
    stored = data.description
    return { _id: 'c' }
  })
  const asked = jest.spyOn(TextSheet, 'ask').mockResolvedValue(undefined)
  await new EditCompanyV2Model().onPressShowEditModal('description')
  const { save = async () => {} } = asked.mock.lastCall?.[0] ?? {}
  stored = '同事的'
  await expect(save('我的', '旧的')).rejects.toThrow('同事')
  expect(stored).toBe('同事的')
  await save('我的', '旧的')
  expect(stored).toBe('我的')
  // Retry: the last reply was lost.
  await save('我的', '旧的')
})
