/** Lists that are up to date again after something was removed, hidden or marked on another page. */

import { ActionSheet } from '#/core/feedback/ActionSheet'
import { emitter, nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { sayYes } from '#/testing/questions'
import { server } from '#/testing/server'
import { settled } from '#/testing/settled'
import { MemberListModel } from './corp/MemberList/MemberListModel'
import { JobListModel } from './detail/JobList/JobListModel'
import { ITTalentDetailModel } from './resource/ITTalentDetail/ITTalentDetailModel'

const items = ['one', 'two'].map(_id => ({ _id, type: '2', name: _id }))
const ids = ({ list }: { list: { items: readonly { id: string }[] } }) => list.items.map(({ id }) => id)

beforeEach(() => {
  appModel.user = { _id: 'me', card: { company: 'own' }, setting: { identity: 'recruit' } }
  server.answers = { '/api/category/list': { items: [], totalItems: 0 } }
})

test('a colleague who was parted with is gone from the members', async () => {
  sayYes()
  jest.spyOn(ActionSheet, 'ask').mockResolvedValue(0)
  server.answers['/api/company/get'] = { _id: 'own', certification: ['paper'], status: '1' }
  server.answer('/api/user/memberList', { items, totalItems: 2 })
  const page = new MemberListModel()
  await page.list.refresh()
  server.answer('/api/message/compRemoveMember', () =>
    server.answer('/api/user/memberList', { items: items.slice(1), totalItems: 1 }),
  )
  await page.onChangeStatusPress('one')
  expect(ids(page)).toEqual(['two'])
})

test('a case that its reader has hidden is gone from the list of its recruiter', async () => {
  server.answer('/api/position/list', { items, totalItems: 2 })
  const page = new JobListModel({ bossData: { id: 'boss' } })
  await page.list.refresh()
  jest.spyOn(nav, 'go').mockResolvedValueOnce({})
  page.onToITCasePress('one')
  await settled()
  expect(ids(page)).toEqual(['two'])
})

test('the list of marked engineers hears of a new mark', async () => {
  const heard = jest.fn()
  emitter.addListener('refreshTalentCollect', heard)
  const data = { _id: 'talent', boss: 'boss', company: 'c', options: {} }
  server.answer('/api/itTalent/detail', { data, isMark: false, chatItTalents: [] })
  const page = new ITTalentDetailModel({ id: 'talent' })
  await page.open()
  await page.onMarkPress()
  expect([page.isMark, heard.mock.calls.length]).toEqual([true, 1])
})
