import { act, fireEvent, render, screen } from '@testing-library/react-native'
import type { ComponentType } from 'react'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { sayYes } from '#/testing/questions'
import { server } from '#/testing/server'
import { Notice } from './Notice/Notice'
import { PrivateSetting } from './PrivateSetting/PrivateSetting'

const me = {
  _id: 'me',
  phone: '1',
  employee: true,
  arbeit: true,
  itcase: true,
  setting: { sound: true, disturb: true },
}

/** Change caused by switching off each setting, by its label. */
test.each<[string, ComponentType, { [label: string]: object }]>([
  [
    'PrivateSetting',
    PrivateSetting,
    {
      隐藏在线简历: { visible: true },
      找社员: { employee: false },
      找时给: { arbeit: false },
      找IT案件: { itcase: false },
      简历推荐授权: { agreeSendAttachToB: false },
    },
  ],
  [
    'Notice',
    Notice,
    {
      声音与振动: { setting: { sound: false, disturb: true } },
      夜间免打扰: { setting: { sound: false, disturb: false } },
      邮件通知: { closeReceiveEmail: true },
    },
  ],
])('%s: each switch saves its own setting', async (_, Scene, changes) => {
  appModel.user = { ...me, setting: { identity: 'jobhunt' } }
  net.cookie = 'session'
  sayYes()
  const sent: object[] = []
  const taken = ({ data }: { data: object }) => {
    sent.push(data)
    server.answers['/api/user/get'] = { ...me, ...data }
    return {}
  }
  server.answers = {
    '/api/user/get': me,
    '/api/user/update': taken,
    '/api/resume/update': taken,
    '/api/resume/updateAgreeSendAttach': taken,
    '/api/resume/get': { _id: 'r', visible: false, agreeSendAttachToB: true, itHistory: { itStartTime: '2019-04' } },
    '/api/hope/get': { _id: 'wish' },
    '/api/chanel/get': { _id: 'subscription' },
  }
  await render(<Scene />)
  for (const label of Object.keys(changes)) {
    await fireEvent(await screen.findByLabelText(new RegExp(`^${label}`)), 'valueChange', false)
    await act(async () => {})
  }
  expect(sent).toEqual(Object.values(changes))
})
