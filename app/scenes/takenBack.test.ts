import { type Markable, toggleMark } from '#/core/actions/toggleMark'
import { ActionSheet } from '#/core/feedback/ActionSheet'
import { ToastService } from '#/core/feedback/Toast'
import { im, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { ChatModel } from './chat/Chat/ChatModel'
import { onInterviewConfirmPress, onInterviewDenyPress } from './chat/Chat/interview'
import { onSendResumeDenyPress, onSendResumePress } from './chat/Chat/resumes'
import { onWechatDenyPress } from './chat/Chat/wechat'
import { ChatsModel } from './chat/Chats/ChatsModel'
import { CommentDetailModel } from './friends/CommentDetail/CommentDetailModel'
import { FriendDetailModel } from './friends/FriendDetail/FriendDetailModel'
import { InformationDetailModel } from './friends/InformationDetail/InformationDetailModel'
import { MyFriendsModel } from './friends/MyFriends/MyFriendsModel'
import { Follow } from './friends/shared/follow'
import { subscriptions } from './jobhunt/shared/subscriptions'
import { BlackListModel } from './person/BlackList/BlackListModel'
import { MarkListModel } from './person/MarkList/MarkListModel'
import { NoticeModel } from './person/Notice/NoticeModel'
import { PrivateSettingModel } from './person/PrivateSetting/PrivateSettingModel'
import { SettingGreetModel } from './person/SettingGreet/SettingGreetModel'
import { ShieldCompanyModel } from './person/ShieldCompany/ShieldCompanyModel'
import { UnlikePositionListModel } from './person/UnlikePositionList/UnlikePositionListModel'
import { AnnexResumeModel } from './resume/AnnexResume/AnnexResumeModel'
import { wishes } from './resume/shared/wishes'

const [user, id] = ['me', 'one']
const offer = { boss: 'b', company: 'c' }
const unmark = (item: Markable) => () => toggleMark(item, true)
const chat = () => new ChatModel({ user: { _id: 'peer', name: '' } })
const file = (name: string) => ({ id: name, name, type: 'pdf', size: 1, at: '' })
const row = { id, uid: 'peer' } as never
const comment = { _id: id, informationId: 'post', informationCommentId: 'comment', commentUser: user } as never
/** "Delete" stands below "Reply" and "Copy". */
const deleted = (press: () => unknown) => {
  jest.mocked(ActionSheet.ask).mockResolvedValue(2)
  return press()
}
const unfollow = () => {
  const follow = new Follow()
  follow.isCare = true
  return follow.press('peer')
}

type Change = readonly [method: string, path: string, sent: object]
/** What a person presses, and what it changes on the server: that one record, and no other. */
const cases: { [what: string]: [press: () => unknown, ...changes: Change[]] } = {
  'unblocks a person': [
    () => new BlackListModel().onRemovePress(id),
    ['DELETE', '/api/unlike/remove', { condition: { types: ['person', 'blacklist'], id, user } }],
    ['DELETE', '/api/inform/remove', { condition: { contents: ['0010', '0009'], person: id, user } }],
  ],
  'unblocks a company': [
    () => new ShieldCompanyModel().onRemovePress(id),
    ['DELETE', '/api/unlike/remove', { condition: { type: 'company', id, user } }],
  ],
  'wants to see a position again': [
    () => new UnlikePositionListModel().onRemovePress(id),
    ['DELETE', '/api/unlike/remove', { id }],
  ],
  'follows somebody no longer': [
    () => new MarkListModel().onRemovePress(id),
    ['PUT', '/api/message/update', { condition: { from: user, to: id }, data: { contact: false } }],
  ],
  'follows a seeker no longer': [
    () => {
      server.answers['/api/care/get'] = { _id: 'care', createBy: user, user: 'peer', type: 'care' }
      return unfollow()
    },
    ['DELETE', '/api/care/remove', { id: 'care' }],
  ],
  'follows somebody no longer who follows back': [
    unfollow,
    ['POST', '/api/care/update', { id: 'care', data: { createBy: 'peer', user, type: 'care' } }],
  ],
  'wants no more mails': [
    () => {
      const { receiveEmail } = new NoticeModel()
      receiveEmail.isOn = true
      return receiveEmail.turn(false)
    },
    ['PUT', '/api/user/update', { id: user, data: { closeReceiveEmail: true } }],
  ],
  'hides the resume': [
    () => new PrivateSettingModel().hidden.turn(true),
    ['PUT', '/api/resume/update', { condition: { user }, data: { visible: false } }],
  ],
  'lets nobody pass the resume on': [
    () => {
      const { sent } = new PrivateSettingModel()
      sent.isOn = true
      return sent.turn(false)
    },
    ['PUT', '/api/resume/updateAgreeSendAttach', { user, data: { agreeSendAttachToB: false } }],
  ],
  'parts from a friend': [() => new MyFriendsModel().onRemovePress(id), ['DELETE', '/api/friend/remove', { id }]],
  'unmarks a position': [
    unmark({ type: 'position', position: id, ...offer }),
    ['DELETE', '/api/mark/remove', { condition: { user, position: id } }],
  ],
  'unmarks a company, not its positions': [
    unmark({ type: 'company', company: id }),
    ['DELETE', '/api/mark/remove', { condition: { user, type: 'company', company: id } }],
  ],
  'unmarks a seeker': [
    unmark({ type: 'employee', employee: id }),
    ['DELETE', '/api/mark/remove', { condition: { user, employee: id } }],
  ],
  'unmarks an engineer': [
    unmark({ type: 'itEmployee', itTalent: id, ...offer }),
    ['DELETE', '/api/mark/remove', { condition: { user, itTalent: id } }],
  ],
  'deletes a greeting that is not sent': [
    () => new SettingGreetModel({ mod: 'jobhunt' }).onRemovePress(id),
    ['DELETE', '/api/greet/remove', { id }],
  ],
  'deletes the greeting that is sent': [
    () => {
      appModel.user = { ...appModel.user, greetC: { isOpen: true, key: id } }
      return new SettingGreetModel({ mod: 'jobhunt' }).onRemovePress(id)
    },
    ['DELETE', '/api/greet/remove', { id }],
    ['POST', '/api/user/update', { id: user, data: { greetC: { isOpen: false, key: '' } } }],
  ],
  'deletes one of the attached resumes': [
    () => new AnnexResumeModel().onAttachPress(file(id)),
    ['PUT', '/api/resume/update', { condition: { user }, data: { attach: [file('before'), file('after')] } }],
  ],
  'refuses a friend': [
    async () => {
      const card = new FriendDetailModel({ id: 'peer' })
      await card.init()
      return card.onIgnoreFriendPress()
    },
    ['PUT', '/api/friend/update', { id: 'request', data: { status: 'ignore' } }],
  ],
  'deletes a wish': [() => wishes.remove(id), ['DELETE', '/api/hope/remove', { id }]],
  'deletes a conversation': [
    () => new ChatsModel().onRemovePress(row),
    ['DELETE', '/api/message/update', { id, data: { isShow: false } }],
  ],
  'deletes a notice': [() => new ChatsModel().onRemovePushPress(row), ['DELETE', '/api/pushDetail/remove', { id }]],
  'deletes a post': [
    () => new InformationDetailModel({ id }).onDeletePress(),
    ['DELETE', '/api/information/remove', { informationId: id }],
  ],
  'deletes a comment': [
    () => deleted(() => new InformationDetailModel({ id: 'post' }).onRowPress(comment)),
    ['PUT', '/api/information/deleteComment', { _id: id, informationId: 'post' }],
  ],
  'deletes a reply': [
    () =>
      deleted(async () => {
        const page = new CommentDetailModel({ id: 'comment' })
        await page.init()
        return page.onRowPress(comment)
      }),
    [
      'PUT',
      '/api/information/deleteSecondComment',
      { _id: id, informationCommentId: 'comment', informationId: 'post' },
    ],
  ],
  'looks for work along a line no longer': [
    () => subscriptions.remove({ line: ['line'], station: ['one', 'two'] }),
    ['DELETE', '/api/chanel/remove', { condition: { user, line: 'line', stations: ['one', 'two'] } }],
  ],
  'agrees to an interview': [
    () => onInterviewConfirmPress(chat()),
    ['CHAT', 'interviewConfirm', ['peer', 'accept']],
    ['PUT', '/api/delivery/update', { id: 'interview of peer', data: { positions: [] } }],
  ],
  'refuses an interview that was agreed to': [
    () => onInterviewDenyPress(chat()),
    ['CHAT', 'interviewConfirm', ['peer', 'deny']],
    ['DELETE', '/api/delivery/remove', { id: 'interview of peer' }],
  ],
  'sends no resume': [() => onSendResumeDenyPress(chat()), ['CHAT', 'sendAttachment', ['peer', '', 'deny']]],
  'sends one of several resumes': [
    () => onSendResumePress(chat()),
    ['CHAT', 'sendAttachment', ['peer', file(id)]],
    ['POST', '/api/receiveAttach/add', { data: { postUser: user, receiveUser: 'peer', attach: [file(id)] } }],
    ['PUT', '/api/delivery/update', { id: 'delivery of peer', data: { positions: [] } }],
  ],
  'gives no WeChat id': [() => onWechatDenyPress(chat()), ['CHAT', 'sendWechat', ['peer', '-', 'deny']]],
}

afterEach(() => jest.restoreAllMocks())

test.each(Object.entries(cases))('a person who %s changes that alone', async (_, [press, ...changes]) => {
  appModel.user = { _id: user, phone: '1', wechatId: 'wx', setting: { identity: 'jobhunt' } }
  jest.spyOn(ToastService, 'confirm').mockImplementation((_title, _question, _buttons, answer) => answer?.(1))
  const said: (readonly unknown[])[] = []
  for (const send of ['interviewConfirm', 'sendAttachment', 'sendWechat'] as const)
    jest.spyOn(im, send).mockImplementation(async (...given: unknown[]) => void said.push(['CHAT', send, given]))
  server.answers['/api/delivery/get'] = ({ condition }: { condition: { type: string; recruiter: string } }) => ({
    _id: `${condition.type} of ${condition.recruiter}`,
  })
  server.answers['/api/user/get'] = { _id: user, phone: '1' }
  server.answers['/api/information/commentDetail'] = { _id: 'comment', informationId: 'post', user }
  server.answers['/api/care/get'] = { _id: 'care', createBy: user, user: 'peer', type: 'bothCare' }
  server.answers['/api/resume/get'] = { _id: 'resume', attach: ['before', id, 'after'].map(file) }
  server.answers['/api/user/friendDetail'] = {
    ...{ employee: { _id: 'peer' }, resume: {}, hope: { items: [] }, care: {} },
    friend: { _id: 'request', applyUser: 'peer', user, status: 'apply' },
  }
  // "Delete" stands below "Rename".
  jest.spyOn(ActionSheet, 'ask').mockResolvedValue(1)
  const asked = jest.spyOn(net, 'dopost')
  await press()
  const changed = asked.mock.calls.map(([path, sent, method]) => [method, path, sent])
  expect([...said, ...changed.filter(([, path]) => !/Log|analytics/.test(String(path)))]).toEqual(changes)
})
