import { timeWheels } from '#/components/DatePicker/timeWheels'
import { PickerModal } from '#/components/PickerModal/PickerModal'
import { ask } from '#/core/feedback/ask'
import { japanNote } from '#/core/helper/japanTime'
import { i, im, j, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ChatModel } from './ChatModel'
import { updateDelivery } from './resumes'

/** Asks for a time and invites to it. Whoever takes the question back chooses another one. */
export const showModal = async (chat: ChatModel) => {
  const { to } = chat
  if (await chat.isLocked(i('メッセージ'))) return
  const { rules, start, read } = timeWheels()
  const look = { title: j('邀约面试时间') + japanNote(), showChinese: true }
  for (let chosen = start; ; ) {
    const answer = await PickerModal.ask({ ...look, ...rules, chosen })
    if (!answer) return
    chosen = answer
    const time = read(chosen)
    if (!(await ask(`${i('确定邀约对方')} ${time}${japanNote()} ${i('来参加面试吗？')}`))) continue
    chat.point('I')
    await chat.send(() => im.inviteInterview(to, time))
    return
  }
}

export const onInterviewConfirmPress = async (chat: ChatModel) => {
  if (!(await chat.send(() => im.interviewConfirm(chat.to, 'accept')))) return
  chat.point('I2')
  chat.note('interviewConfirm', { sendInterviewConfirm: 'accept' })
  await updateDelivery(chat, 'interview')
}

/** A refusal also takes back what was agreed to before. */
export const onInterviewDenyPress = async (chat: ChatModel) => {
  const { to, invitation } = chat
  if (!(await ask(i('确定拒绝面试邀请吗？')))) return
  // A race: the interview has been moved meanwhile.
  if (chat.to === to && chat.invitation !== invitation) return
  if (!(await chat.send(() => im.interviewConfirm(to, 'deny')))) return
  chat.point('I3')
  chat.note('interviewConfirm', { sendInterviewConfirm: 'deny' })
  const condition = { createBy: appModel.user._id, recruiter: to, type: 'interview' } as const
  const { _id: id } = await net.get('/api/delivery/get', { condition })
  if (id) await net.remove('/api/delivery/remove', { id })
}
