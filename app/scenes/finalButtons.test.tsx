/** Buttons that save, send, choose or remove without a question: a slow double tap on what was there before must not reach them. */
import { fireEvent, render, screen } from '@testing-library/react-native'
import type { ReactElement } from 'react'
import { Button } from '#/components/Button/Button'
import { Answers } from '#/components/ChatMessage/bubbles'
import { Chip } from '#/components/Chip/Chip'
import { DialogButtons } from '#/components/DialogButtons/DialogButtons'
import { Options } from '#/components/Options/Options'
import { SheetHeader } from '#/components/QuestionSheet/SheetHeader'
import { lastPress } from '#/platform/lastPress'
import { PersonAttachCard } from './candidate/sections/PersonAttachCard'
import { FollowButton } from './friends/shared/FollowButton'
import { Likes } from './friends/shared/Likes'
import { RowButton } from './friends/shared/PersonRow'
import { RemoveButton } from './person/shared/RemoveButton'

const onPress = jest.fn()
const at = { x: 340, y: 305 }
/** Presses a control some time after something else at the same point. */
const pressAfter = async (ms: number, words: string, text: string, control: ReactElement) => {
  jest.useFakeTimers()
  onPress.mockClear()
  lastPress.note(at, { id: {}, words })
  jest.advanceTimersByTime(ms)
  await render(control)
  const currentTarget = { textContent: text }
  const place = { nativeEvent: { pageX: at.x, pageY: at.y }, currentTarget }
  await fireEvent.press(screen.getByRole(/button|radio/, { name: new RegExp(text) }), place)
  return onPress.mock.calls.length
}

const buttons = {
  拒绝好友申请: () => <Button light text="拒绝好友申请" onPress={onPress} />,
  确定: () => <DialogButtons actions={[{ text: '确定', onPress }]} />,
  確定: () => <SheetHeader words title="在留資格" onCancel={() => {}} onConfirm={onPress} />,
  同意: () => <Answers of="交换微信" onDeny={() => {}} onAccept={onPress} />,
  关注: () => <FollowButton isCare={false} onPress={onPress} />,
  取消关注: () => <RowButton text="取消关注" of="宋志远" onPress={onPress} />,
  移除: () => <RemoveButton of="ホシシズハ不動産" onPress={onPress} />,
  点击获取: () => <PersonAttachCard onClick={onPress} />,
  不动产: () => <Chip text="不动产" on={false} onPress={onPress} />,
  派遣社员: () => <Options data={[{ key: '3', value: '派遣社员' }]} onPress={onPress} />,
  赞: () => <Likes name="宋志远" likeCount={3} isLikePress={false} onPress={onPress} />,
}

test.each(Object.entries(buttons))('"%s" drops the second half of a slow double tap', async (text, control) => {
  expect(await pressAfter(700, '20关注 / 15粉丝', text, control())).toBe(0)
  expect(await pressAfter(1100, '20关注 / 15粉丝', text, control())).toBe(1)
})

test('the next "移除" of a list accepts a quick press', async () => {
  expect(await pressAfter(400, '移除', '移除', buttons.移除())).toBe(1)
})
