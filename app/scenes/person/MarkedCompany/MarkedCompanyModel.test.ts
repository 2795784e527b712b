import { toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { MarkedCompanyModel } from './MarkedCompanyModel'

test('MarkedCompanyModel marks closed positions, and removes one whose recruiter has left', async () => {
  jest.spyOn(toast, 'show').mockReturnValue()
  appModel.user = { _id: 'me', setting: { identity: 'jobhunt' } }
  const [open, closed] = ['0', '2'].map(status => ({
    _id: status,
    type: '0',
    status,
    updateAt: '2026-01-01',
    salary: {},
    language: {},
  }))
  const options = { company: {}, user: {}, tag: {} }
  server.answers['/api/position/markedPositions'] = { items: [open ?? {}, closed ?? {}], totalItems: 2, options }
  server.answers['/api/position/get'] = { valid: 0 }
  server.answers['/api/mark/list'] = { items: [{ position: '0' }, { position: '2' }], totalItems: 2 }
  const { positions, onPositionPress } = new MarkedCompanyModel({ title: '', mod: 'mark' })
  await positions.refresh()
  expect(positions.items.map(({ updateAt }) => updateAt === '已关闭')).toEqual([false, true])
  server.answers['/api/position/markedPositions'] = { items: [closed ?? {}], totalItems: 1, options }
  await onPositionPress('0')
  expect(positions.items.map(({ id }) => id)).toEqual(['2'])
})
