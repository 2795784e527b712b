import { fireEvent, render, screen } from '@testing-library/react-native'
import { im, nav, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { CodeDictionary } from '#/data/CodeDictionary'
import { server } from '#/testing/server'
import { TalentChat } from './TalentChat'
import { TalentChatModel } from './TalentChatModel'

// Swiping needs native modules.
jest.mock('#/components/SwipeRow/SwipeRow', () => ({ SwipeRow: ({ children }: { children: unknown }) => children }))

test('TalentChat appends a phrase to the text, and its four buttons open the right lists', async () => {
  // Silences React's warnings about animation frames outside of `act`.
  jest.spyOn(console, 'error').mockReturnValue()
  net.cookie = 'session'
  appModel.user = { _id: 'me', phone: '1', setting: { identity: 'recruit' } }
  server.answers['/api/itPosition/itPositionNumber'] = 1
  server.answers['/api/itTalent/itTalentCaseQuery'] = { userTalent: 1, bossPosition: 1, bossTalent: 1, userPosition: 1 }
  const opening = jest.spyOn(nav, 'go').mockResolvedValue(undefined)
  const user = { _id: 'peer' }
  await render(<TalentChat user={user} />)
  // A phrase is appended to the text.
  const field = screen.getByPlaceholderText('メッセージ')
  await fireEvent.changeText(field, '周様、')
  await fireEvent.press(screen.getByLabelText('常用语'))
  const [phrase] = CodeDictionary['4010'].all
  await fireEvent.press(await screen.findByText(phrase?.value ?? ''))
  expect(field.props.value).toBe(`周様、${phrase?.value}`)

  await fireEvent.press(await screen.findByLabelText('更多'))
  for (const words of ['自社人材', '自社案件', '応募人材', '応募案件']) {
    await fireEvent.press(await screen.findByText(words))
  }
  expect(opening.mock.calls).toEqual([
    ['talentCardList', { user, boss: 'me', title: '自社人材' }],
    ['caseCardList', { user, boss: 'me', title: '自社案件', positionType: '2' }],
    ['talentCardList', { user, boss: 'peer', title: '応募人材' }],
    ['caseCardList', { user, boss: 'peer', title: '応募案件', positionType: '2' }],
  ])
})

test('TalentChatModel sends a failed text at the next press, as its message says', async () => {
  net.cookie = 'session'
  appModel.user = { _id: 'me', phone: '1', setting: { identity: 'recruit' } }
  server.answers['/api/itPosition/itPositionNumber'] = 1
  const told = jest.spyOn(toast, 'show').mockReturnValue()
  jest.spyOn(im, 'getNimHistoryMsg').mockResolvedValue(true)
  const sending = jest.spyOn(im, 'sendText').mockRejectedValueOnce(new Error('no line')).mockResolvedValue()
  const chat = new TalentChatModel({ user: { _id: 'another' } })
  chat.onTextChange('お世話になっております')
  await chat.onSendPress()
  expect([chat.text, told.mock.calls]).toEqual([
    'お世話になっております',
    [['ネットに接続していないので後で再試行してください']],
  ])
  await chat.onSendPress()
  expect([chat.text, sending.mock.calls.length]).toEqual(['', 2])
})
