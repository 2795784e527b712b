/**
 * Presses that change something on the server: exactly one record, nothing after cancelling, and a message after a
 * failure. A press that adds, changes or removes something needs a row in `cases`; if it asks first, also in `asking`
 * or `offering`. Presses that open a screen belong in `navigation.test.ts`.
 */
import { DefaultAvatar } from '#/components/DefaultAvatar/DefaultAvatar'
import { PickerModal } from '#/components/PickerModal/PickerModal'
import { reasons } from '#/core/actions/reportAbuse'
import { type Markable, toggleMark } from '#/core/actions/toggleMark'
import { ActionSheet } from '#/core/feedback/ActionSheet'
import { ToastService } from '#/core/feedback/Toast'
import { router } from '#/core/router/router'
import { emitter, error, im, nav, net } from '#/core/ServiceHub'
import { ListModel } from '#/core/screen/ListModel'
import { session } from '#/core/state/session'
import { appModel } from '#/core/store/AppModel'
import { endAccount, logout, type OptimisticToggle } from '#/core/tool'
import { CodeDictionary } from '#/data/CodeDictionary'
import { flushPromises } from '#/testing/flushPromises'
import { sayNo, sayYes } from '#/testing/questions'
import { server } from '#/testing/server'
import { ChatModel } from './chat/Chat/ChatModel'
import { onInterviewConfirmPress, onInterviewDenyPress, showModal } from './chat/Chat/interview'
import { onBlockPress } from './chat/Chat/positions'
import { onRequireResumePress, onSendResumeDenyPress, onSendResumePress } from './chat/Chat/resumes'
import { onPressRequestWechat, onWechatConfirmPress, onWechatDenyPress, onWechatPress } from './chat/Chat/wechat'
import { ChatSettingModel } from './chat/ChatSetting/ChatSettingModel'
import { ChatsModel } from './chat/Chats/ChatsModel'
import { RemarkSettingModel, type RemarkSettingParams } from './chat/RemarkSetting/RemarkSettingModel'
import { EditCompanyImageModel } from './corp/EditCompanyImage/CompanyPhotosModel'
import { MemberListModel } from './corp/MemberList/MemberListModel'
import { ITPositionModel } from './detail/ITPosition/ITPositionModel'
import { JobSummaryModel } from './detail/JobSummary/JobSummaryModel'
import { CommentDetailModel } from './friends/CommentDetail/CommentDetailModel'
import { FriendDetailModel } from './friends/FriendDetail/FriendDetailModel'
import { InformationDetailModel } from './friends/InformationDetail/InformationDetailModel'
import { type Followed, MarkedAndFansModel } from './friends/MarkedAndFans/MarkedAndFansModel'
import { MyCommentModel } from './friends/MyComment/MyCommentModel'
import { MyFriendsModel } from './friends/MyFriends/MyFriendsModel'
import { RemarkModel, type RemarkParams } from './friends/Remark/RemarkModel'
import { Follow } from './friends/shared/follow'
import { befriend } from './friends/shared/friendship'
import type { Writing } from './friends/shared/Writing'
import { LocationModel } from './jobhunt/Location/LocationModel'
import { subscriptions } from './jobhunt/shared/subscriptions'
import { AddGreetModel } from './person/AddGreet/AddGreetModel'
import { BasicModel } from './person/Basic/BasicModel'
import { BlackListModel } from './person/BlackList/BlackListModel'
import { MarkListModel } from './person/MarkList/MarkListModel'
import { ModifyEmailModel } from './person/ModifyEmail/ModifyEmailModel'
import { NoticeModel } from './person/Notice/NoticeModel'
import { PrivateSettingModel } from './person/PrivateSetting/PrivateSettingModel'
import { ResumeCenterModel } from './person/ResumeCenter/ResumeCenterModel'
import { SetPasswordModel } from './person/SetPassword/SetPasswordModel'
import { SettingGreetModel } from './person/SettingGreet/SettingGreetModel'
import { ItTalentShareSettingModel } from './person/ShareSetting/ShareSettingModel'
import { ShieldCompanyModel } from './person/ShieldCompany/ShieldCompanyModel'
import { UnlikePositionListModel } from './person/UnlikePositionList/UnlikePositionListModel'
import { CaseCollectModel } from './resource/CaseCollect/CaseCollectModel'
import { TalentsCollectModel } from './resource/TalentsCollect/TalentsCollectModel'
import { TalentsStateModel } from './resource/TalentsState/TalentsStateModel'
import { AdvantageModel } from './resume/Advantage/AdvantageModel'
import { AnnexResumeModel } from './resume/AnnexResume/AnnexResumeModel'
import { HopeModel } from './resume/Hope/HopeModel'
import { RenameModel, type RenameParams } from './resume/Rename/RenameModel'
import { wishes } from './resume/shared/wishes'
import { UploadGuideModel } from './resume/UploadGuide/UploadGuideModel'

const user = 'me'
const id = 'one'
const offer = { boss: 'b', company: 'c' }
const unmark = (item: Markable) => () => toggleMark(item, true)
const chat = () => new ChatModel({ user: { _id: 'peer', name: '' } })
/** Resume files with equal names, distinguished by id only. */
const file = (id: string) => ({ id, name: '履歴書', type: 'pdf', size: 1, at: '' })
const row = { id, uid: 'peer' } as never
const comment = { _id: id, informationId: 'post', informationCommentId: 'comment', commentUser: user } as never
const said = {
  _id: id,
  commentUser: 'peer',
  comment: 'words',
  informationId: 'post',
  informationUser: 'author',
  content: 'text',
}
const unfollow = () => {
  const follow = new Follow()
  follow.isCare = true
  return follow.press('peer')
}

/** Reports the chat partner with the first reason. */
const reporting = (identity: 'jobhunt' | 'recruit') =>
  choosing(0, () => {
    appModel.user = { ...appModel.user, setting: { identity } }
    return new ChatSettingModel({ bossName: '', message: { to: 'peer' } }).onIllegalPress()
  })
const closing = ({ published }: Pick<JobSummaryModel, 'published'>) => {
  published.take({ _id: id, status: '0' })
  return published.onStatusPress('2')
}
/** Removes the second of three favourites. */
const unmarked = async ({ list, onRemovePress }: CaseCollectModel | TalentsCollectModel) => {
  const marks = ['before', id, 'after'].map(_id => ({ _id, position: _id, itTalent: _id, ...offer }))
  server.answers['/api/mark/list'] = { items: marks, totalItems: 3 }
  for (const path of ['/api/position/markedPositions', '/api/itTalent/markedItTalents']) {
    server.answer(path, { items: marks, totalItems: 3, options: {} })
  }
  await list.refresh()
  const marked = list.items.find(row => row.id === id)
  return marked && onRemovePress(marked)
}
const hiding = async (page: JobSummaryModel | ITPositionModel) => {
  Object.assign(appModel.user, { isHopeComplete: true, isItHistoryComplete: true })
  const reply = { data: { _id: id, type: '0', ...offer, options: {} }, isMark: false, chatPosition: [] }
  const details = ['/api/position/detail', '/api/itPosition/detail']
  for (const path of details) server.answer(path, reply)
  await page.open()
  for (const path of details) server.answer(path, {})
  return page.onUnLikePress()
}
const off = (toggle: OptimisticToggle) => {
  toggle.isOn = true
  return toggle.turn(false)
}
/** For presses that do not wait for their requests. */
const inBackground = (press: () => Promise<unknown>) => async () => {
  await press()
  await flushPromises()
}
/** Index of the selected option in an action sheet. */
let place = 1
const choosing = (at: number, press: () => unknown) => () => {
  place = at
  return press()
}
/** "Delete" is below "Reply" and "Copy". */
const deleting = (press: () => unknown) => choosing(2, press)
/** Replies to somebody, like "Reply". */
const answering = <Line>({ writing }: { writing: Writing<Line> }, line: Line) => {
  writing.to(line)
  writing.write('answer')
  return writing.send()
}
const answered = (informationCommentId: string, more: object) => ({
  data: { comment: 'answer', commentUser: user, likeCount: 0, likeUsers: [], informationCommentId, replyUser: 'peer' },
  informationId: 'post',
  content: 'text',
  informationUser: 'author',
  replyComment: 'words',
  commentUserName: '林悦',
  ...more,
})
const followed = (type: Followed['type'], isCare = true) => ({ _id: 'care', userId: 'peer', type, isCare }) as Followed
const greetings = (isOpen: boolean) => {
  const greetC = { isOpen, key: 'other' }
  appModel.user = { ...appModel.user, greetC }
  server.answers['/api/user/get'] = { _id: user, phone: '1', greetC }
  return new SettingGreetModel({ mod: 'jobhunt' })
}

const newPhoto = (identity: 'jobhunt' | 'recruit') => () => {
  appModel.user = { ...appModel.user, setting: { identity } }
  jest.spyOn(DefaultAvatar, 'ask').mockResolvedValue('photo')
  return new BasicModel().onSwitchPhotoPress()
}
const newPassword = (password: string, confirm: string) =>
  Object.assign(new SetPasswordModel(), { password, confirm }).onSavePress()
const wish = {
  industry: ['01'],
  place: ['130001', '270008', ''],
  position: '0101',
  salary: { from: '20', to: '25' },
  skill: ['tag'],
}
/** Saves a changed wish, or a new one without an id. */
const wished = async (which: { hopeId?: string }) => {
  const form = new HopeModel({ title: '', ...which })
  const { industry: industryKey, place: cityKey, position: positionKey, salary } = wish
  Object.assign(form, { industryKey, cityKey, positionKey, salary, skills: [{ key: 'tag', value: '日语' }] })
  return form.onSavePress()
}

type Change = readonly [method: string, path: string, sent: object]
/** Presses with the record that they change on the server. */
const cases = {
  'unblocks a person': [
    () => new BlackListModel().onRemovePress(id),
    ['DELETE', '/api/unlike/remove', { condition: { types: ['person', 'blacklist'], id, user } }],
    ['DELETE', '/api/inform/remove', { condition: { contents: ['0010', '0009'], person: id, user } }],
  ],
  'unblocks a company': [
    () => new ShieldCompanyModel().onRemovePress(id),
    ['DELETE', '/api/unlike/remove', { condition: { type: 'company', id, user } }],
  ],
  'unhides a position': [
    () => new UnlikePositionListModel().onRemovePress(id),
    ['DELETE', '/api/unlike/remove', { id }],
  ],
  'unfollows a contact': [
    () => new MarkListModel().onRemovePress(id),
    ['PUT', '/api/message/update', { condition: { from: user, to: id }, data: { contact: false } }],
  ],
  'unfollows a seeker': [
    () => {
      server.answers['/api/care/get'] = { _id: 'care', createBy: user, user: 'peer', type: 'care' }
      return unfollow()
    },
    ['DELETE', '/api/care/remove', { id: 'care' }],
  ],
  'unfollows a seeker who follows back': [
    unfollow,
    ['POST', '/api/care/update', { id: 'care', data: { createBy: 'peer', user, type: 'care' } }],
  ],
  'turns off mails': [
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
  'forbids to pass the resume on': [
    () => {
      const { sent } = new PrivateSettingModel()
      sent.isOn = true
      return sent.turn(false)
    },
    ['PUT', '/api/resume/updateAgreeSendAttach', { user, data: { agreeSendAttachToB: false } }],
  ],
  'removes a friend': [() => new MyFriendsModel().onRemovePress(id), ['DELETE', '/api/friend/remove', { id }]],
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
  'refuses a friend request': [
    async () => {
      const card = new FriendDetailModel({ id: 'peer' })
      await card.init()
      return card.onIgnoreFriendPress()
    },
    ['PUT', '/api/friend/update', { id: 'request', data: { status: 'ignore' } }],
  ],
  'deletes a job wish': [() => wishes.remove(id), ['DELETE', '/api/hope/remove', { id }]],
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
    deleting(() => new InformationDetailModel({ id: 'post' }).onRowPress(comment)),
    ['PUT', '/api/information/deleteComment', { _id: id, informationId: 'post' }],
  ],
  'deletes a reply': [
    deleting(async () => {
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
  'answers a comment': [
    async () => {
      const page = new InformationDetailModel({ id: 'post' })
      await page.init()
      return answering(page, { ...said, _id: 'comment' } as never)
    },
    ['POST', '/api/information/addCommentDetail', answered('comment', {})],
  ],
  'answers a reply': [
    async () => {
      const page = new CommentDetailModel({ id: 'comment' })
      await page.init()
      return answering(page, said as never)
    },
    ['POST', '/api/information/addCommentDetail', answered('comment', { replyType: 'secondComment' })],
  ],
  'answers a comment in the list of received ones': [
    () => answering(new MyCommentModel(), { ...said, commentId: 'comment' } as never),
    ['POST', '/api/information/addCommentDetail', answered('comment', {})],
  ],
  'unsubscribes from a railway line': [
    () => subscriptions.remove({ line: ['line'], station: ['one', 'two'] }),
    ['DELETE', '/api/chanel/remove', { condition: { user, line: 'line', stations: ['one', 'two'] } }],
  ],
  'agrees to an interview': [
    inBackground(() => onInterviewConfirmPress(chat())),
    ['CHAT', 'interviewConfirm', ['peer', 'accept']],
    ['PUT', '/api/delivery/update', { id: 'interview of peer', data: { positions: ['of me with peer'] } }],
  ],
  'refuses an interview that was agreed to': [
    inBackground(() => onInterviewDenyPress(chat())),
    ['CHAT', 'interviewConfirm', ['peer', 'deny']],
    ['DELETE', '/api/delivery/remove', { id: 'interview of peer' }],
  ],
  'refuses to send a resume': [() => onSendResumeDenyPress(chat()), ['CHAT', 'sendAttachment', ['peer', '', 'deny']]],
  'sends one of several resumes': [
    inBackground(() => onSendResumePress(chat())),
    ['CHAT', 'sendAttachment', ['peer', file(id)]],
    ['POST', '/api/receiveAttach/add', { data: { postUser: user, receiveUser: 'peer', attach: [file(id)] } }],
    ['PUT', '/api/delivery/update', { id: 'delivery of peer', data: { positions: ['of me with peer'] } }],
  ],
  'asks for a resume': [() => onRequireResumePress(chat(), false), ['CHAT', 'requireResume', ['peer']]],
  'sends the own WeChat id unasked': [() => onWechatPress(chat()), ['CHAT', 'sendMyselfWechat', ['peer', 'wx']]],
  'sends the own WeChat id when asked': [() => onWechatConfirmPress(chat()), ['CHAT', 'sendWechat', ['peer', 'wx']]],
  'answers a WeChat id with the own one': [
    () => onPressRequestWechat(chat()),
    ['CHAT', 'sendWechatExchangeV2Step2', ['peer', 'wx']],
  ],
  'invites to an interview': [
    () => {
      const time = { date: '2099-05-03', hour: '10', minute: '30' }
      jest.spyOn(PickerModal, 'ask').mockResolvedValueOnce(time).mockResolvedValue(undefined)
      return showModal(chat())
    },
    ['CHAT', 'inviteInterview', ['peer', '2099-05-03 10:30']],
  ],
  'refuses to send a WeChat id': [() => onWechatDenyPress(chat()), ['CHAT', 'sendWechat', ['peer', '-', 'deny']]],
  'shows the resume again': [
    () => off(new PrivateSettingModel().hidden),
    ['PUT', '/api/resume/update', { condition: { user }, data: { visible: true } }],
  ],
  'is no longer listed for full-time work': [
    () => off(new PrivateSettingModel().employee),
    ['PUT', '/api/user/update', { id: user, data: { employee: false } }],
  ],
  'is no longer listed for hourly work': [
    () => off(new PrivateSettingModel().arbeit),
    ['PUT', '/api/user/update', { id: user, data: { arbeit: false } }],
  ],
  'is no longer listed for IT cases': [
    () => off(new PrivateSettingModel().itcase),
    ['PUT', '/api/user/update', { id: user, data: { itcase: false } }],
  ],
  'turns off the notification sound': [
    () => off(new NoticeModel().sound),
    ['PUT', '/api/user/update', { id: user, data: { setting: { disturb: true, sound: false } } }],
  ],
  'turns off quiet nights': [
    () => off(new NoticeModel().disturb),
    ['PUT', '/api/user/update', { id: user, data: { setting: { disturb: false } } }],
  ],
  'hides the price in shared pictures': [
    () => {
      const rows = new ItTalentShareSettingModel().rows.filter(({ item }) => item === 'salary')
      return Promise.all(rows.map(({ toggle }) => off(toggle)))
    },
    ['PUT', '/api/user/update', { id: user, data: { itTalentDisplay: { name: true, salary: false } } }],
  ],
  'changes the job-hunting status': [
    () => new ResumeCenterModel().onSeekingStatusPress(),
    ['PUT', '/api/user/update', { id: user, status: CodeDictionary['4002'].all[1]?.key }],
  ],
  'blocks a company': [
    () => new ShieldCompanyModel().addShiledComp(id),
    ['POST', '/api/unlike/add', { data: { id, user, type: 'company' } }],
  ],
  'blocks a person': [
    choosing(reasons.ofFriends.length - 1, () => new FriendDetailModel({ id: 'peer' }).onIllegalPress()),
    [
      'PUT',
      '/api/inform/add',
      { data: { type: 'person', person: 'peer', content: reasons.ofFriends.at(-1)?.key, user } },
    ],
  ],
  'removes a member of the company': [
    choosing(0, () => new MemberListModel().onChangeStatusPress(id)),
    ['PUT', '/api/message/compRemoveMember', { memberId: id }],
  ],
  'tries to remove a member before the company is certified': [
    choosing(0, () => {
      server.answers['/api/company/get'] = { _id: 'own', certification: ['paper'], status: '0' }
      return new MemberListModel().onChangeStatusPress(id)
    }),
  ],
  'turns off the greeting': [
    () => greetings(true).automatic.turn(false),
    ['POST', '/api/user/update', { id: user, data: { greetC: { isOpen: false, key: 'other' } } }],
  ],
  'selects another greeting': [
    () => greetings(true).onGreetSelect(id),
    ['POST', '/api/user/update', { id: user, data: { greetC: { isOpen: true, key: id } } }],
  ],
  'presses a greeting while greetings are off': [() => greetings(false).onGreetSelect(id)],
  'renames a friend who had received the request': [
    () => new RemarkModel({ id: 'peer', remark: 'new', remarkField: 'userRemark' }).onSavePress(),
    ['PUT', '/api/friend/update', { condition: { applyUser: user, user: 'peer' }, data: { userRemark: 'new' } }],
    ['PUT', '/api/message/update', { condition: { from: user, to: 'peer' }, data: { remark: 'new' } }],
  ],
  'renames a friend who had sent the request': [
    () => new RemarkModel({ id: 'peer', remark: 'new', remarkField: 'applyUserRemark' }).onSavePress(),
    ['PUT', '/api/friend/update', { condition: { applyUser: 'peer', user }, data: { applyUserRemark: 'new' } }],
    ['PUT', '/api/message/update', { condition: { from: user, to: 'peer' }, data: { remark: 'new' } }],
  ],
  'renames a friend on the page of the friend': [
    async () => {
      server.answers['/api/user/friendDetail'] = {
        employee: { _id: 'peer' },
        resume: {},
        hope: { items: [] },
        care: {},
        friend: { _id: 'friends', applyUser: user, user: 'peer', status: 'agree' },
      }
      const go = jest.spyOn(nav, 'go').mockImplementation()
      const card = new FriendDetailModel({ id: 'peer' })
      await card.init()
      await card.onRemarkPress()
      const form = new RemarkModel((go.mock.lastCall as unknown as [string, RemarkParams])[1])
      form.text = 'new'
      return form.onSavePress()
    },
    ['PUT', '/api/friend/update', { condition: { applyUser: user, user: 'peer' }, data: { userRemark: 'new' } }],
    ['PUT', '/api/message/update', { condition: { from: user, to: 'peer' }, data: { remark: 'new' } }],
  ],
  'unfollows a chat partner': [
    () => off(new ChatSettingModel({ bossName: '', message: { to: 'peer' } }).contact),
    ['PUT', '/api/message/update', { condition: { from: user, to: 'peer' }, data: { contact: false } }],
  ],
  'unfollows a person in the list': [
    () => new MarkedAndFansModel({ care: 2, fans: 2 }).onCarePress(followed('care')),
    ['DELETE', '/api/care/remove', { condition: { _id: 'care' } }],
  ],
  'unfollows a person in the list who follows back': [
    () => new MarkedAndFansModel({ care: 2, fans: 2 }).onCarePress(followed('bothCare')),
    ['POST', '/api/care/update', { condition: { _id: 'care' }, data: { createBy: 'peer', user, type: 'care' } }],
  ],
  'accepts a friend request': [
    async () => {
      const card = new FriendDetailModel({ id: 'peer' })
      await card.init()
      return card.onAgreeFriendPress()
    },
    ['PUT', '/api/friend/update', { id: 'request', data: { status: 'agree' } }],
    ['POST', '/api/message/add', { data: { from: user, to: 'peer', isFriend: true, remark: '' } }],
  ],
  'befriends a person refused before': [
    () => {
      server.answers['/api/friend/get'] = { _id: 'request', applyUser: 'peer', status: 'ignore' }
      return befriend({ friendId: 'peer', filterKind: '' } as never)
    },
    ['PUT', '/api/friend/update', { id: 'request', data: { status: 'agree' } }],
  ],
  'unlikes a post': [
    async () => {
      const page = new InformationDetailModel({ id })
      await page.init()
      return page.informationLike()
    },
    ['PUT', '/api/information/informationLike', { _id: id, isLikePress: true, content: 'text' }],
  ],
  'unlikes a comment': [
    async () => {
      const page = new CommentDetailModel({ id: 'comment' })
      await page.init()
      return page.firstLikePress()
    },
    ['PUT', '/api/information/commentLike', { informationId: 'post', commentId: 'comment', isLikePress: true }],
  ],
  'unlikes a reply': [
    async () => {
      const reply = { _id: id, commentUser: 'peer', isLikePress: true }
      server.answers['/api/information/commentDetailList'] = { items: [reply], totalItems: 1 }
      const page = new CommentDetailModel({ id: 'comment' })
      await Promise.all([page.init(), page.list.refresh()])
      return page.secondLikePress(reply as never)
    },
    [
      'PUT',
      '/api/information/commentSecondLike',
      { informationId: 'post', secondCommentId: id, commentId: 'comment', isLikePress: true },
    ],
  ],
  'removes a photo of the company': [
    async () => {
      const page = new EditCompanyImageModel()
      await page.load()
      page.photos.set(['before', 'after'])
      // An upload is pending at the time of the press.
      jest.spyOn(net, 'upload').mockResolvedValueOnce({ name: 'new' })
      await page.photos.add(async () => [async () => ({ path: 'a', mime: 'image/jpeg' })])
      // Simulates a photo added by a colleague.
      server.answers['/api/company/get'] = { _id: 'own', images: ['before', id, 'after', 'theirs'] }
      return page.onPressSureButton()
    },
    ['PUT', '/api/company/update', { id: 'own', data: { images: ['before', 'after', 'new', 'theirs'] } }],
  ],
  'deletes the account': [
    () => {
      jest.spyOn(router, 'reset').mockReturnValue()
      return endAccount()
    },
    ['POST', '/api/user/logout', {}],
  ],
  'switches to the other identity': [
    () => {
      jest.spyOn(router, 'reset').mockReturnValue()
      return logout()
    },
    ['POST', '/api/user/logout', {}],
  ],
  'reports a recruiter from a chat': [
    reporting('jobhunt'),
    ['POST', '/api/inform/add', { data: { type: 'boss', boss: 'peer', content: reasons.all[0]?.key, user } }],
  ],
  'reports a seeker from a chat': [
    reporting('recruit'),
    ['POST', '/api/inform/add', { data: { type: 'person', person: 'peer', content: reasons.ofPeople[0]?.key, user } }],
  ],
  'blocks a person from their chat': [
    () => onBlockPress(chat()),
    ['POST', '/api/unlike/add', { data: { type: 'person', id: 'peer', user } }],
  ],
  'unmarks an IT case in the list': [
    () => unmarked(new CaseCollectModel()),
    ['DELETE', '/api/mark/remove', { condition: { user, position: id } }],
  ],
  'unmarks an engineer in the list': [
    () => unmarked(new TalentsCollectModel()),
    ['DELETE', '/api/mark/remove', { condition: { user, itTalent: id } }],
  ],
  'hides a position': [
    () => hiding(new JobSummaryModel({ positionId: id })),
    ['POST', '/api/unlike/add', { data: { type: 'position', id, ...offer, user } }],
  ],
  'hides an IT case': [
    () => hiding(new ITPositionModel({ id })),
    ['POST', '/api/unlike/add', { data: { type: 'position', id, ...offer, user } }],
  ],
  'closes a position': [
    () => closing(new JobSummaryModel({ positionId: id })),
    ['POST', '/api/position/updateStatus', { id, data: { status: '2' } }],
  ],
  'closes an IT case': [
    () => closing(new ITPositionModel({ id })),
    ['POST', '/api/position/updateStatus', { id, data: { status: '2' } }],
  ],
  'reads a notice': [
    () => new ChatsModel().onPushPress(row),
    ['PUT', '/api/pushDetail/update', { id, data: { unRead: 0 } }],
  ],
  'closes the offer of an engineer': [
    () => closing(new TalentsStateModel({ id })),
    ['POST', '/api/itTalent/updateStatus', { id, data: { status: '2' } }],
  ],
  'renames one of the attached resumes': [
    choosing(0, async () => {
      const go = jest.spyOn(nav, 'go').mockImplementation()
      await new AnnexResumeModel().onAttachPress(file(id))
      const form = new RenameModel((go.mock.lastCall as unknown as [string, RenameParams])[1])
      form.onChangeText('new')
      return form.onSavePress()
    }),
    [
      'PUT',
      '/api/resume/update',
      { condition: { user }, data: { attach: [file('before'), { ...file(id), name: 'new' }, file('after')] } },
    ],
  ],
  'renames a chat partner': [
    async () => {
      const go = jest.spyOn(nav, 'go').mockImplementation()
      await new ChatSettingModel({ bossName: '', message: { to: 'peer' } }).onRemarkPress()
      const form = new RemarkSettingModel((go.mock.lastCall as unknown as [string, RemarkSettingParams])[1])
      form.onChangeText('new')
      return form.onSavePress()
    },
    ['PUT', '/api/message/update', { condition: { from: user, to: 'peer' }, data: { remark: 'new' } }],
  ],
  'adds a greeting': [
    () => {
      const form = new AddGreetModel({ mod: 'recruit', greetData: [] })
      form.onChangeText('您好')
      return form.onSavePress()
    },
    ['POST', '/api/greet/add', { data: { visible: false, type: 'recruit', content: '您好' } }],
  ],
  'changes the own photo': [newPhoto('jobhunt'), ['POST', '/api/user/update', { id: user, data: { avatar: 'photo' } }]],
  'changes the photo of the business card': [
    newPhoto('recruit'),
    ['POST', '/api/user/update', { id: user, data: { card: { name: '周', avatar: 'photo' } } }],
  ],
  'binds another email address': [
    () => {
      const form = new ModifyEmailModel({ email: 'old@kivo.example' })
      form.onEmailChange('new@kivo.example')
      return form.onBindPress()
    },
    ['POST', '/api/user/sendMail', { name: '林悦', mail: 'new@kivo.example' }],
    ['PUT', '/api/user/update', { id: user, data: { email: 'new@kivo.example', emailConfirm: '1' } }],
  ],
  'sets a password': [
    () => newPassword('Kivo-2026', 'Kivo-2026'),
    ['PUT', '/api/user/restPass', { password: 'Kivo-2026' }],
  ],
  'mistypes the repeated password': [() => newPassword('Kivo-2026', 'Kivo-2062')],
  'sets a weak password': [() => newPassword('kivokivo', 'kivokivo')],
  'changes a job wish': [() => wished({ hopeId: id }), ['PUT', '/api/hope/update', { id, data: wish }]],
  'adds a job wish': [() => wished({}), ['POST', '/api/hope/add', { data: { ...wish, user, deviceId: undefined } }]],
  'changes the self-promotion': [
    () => new AdvantageModel({ mod: 'resume', vantage: '\n勤快\n' }).onSavePress(),
    ['PUT', '/api/resume/update', { condition: { user }, data: { vantage: '勤快' } }],
  ],
  'saves an unchanged self-promotion': [() => new AdvantageModel({ mod: 'resume', vantage: '勤快' }).onSavePress()],
  'uploads a resume at a computer': [
    () => {
      new UploadGuideModel({ kind: 'computer' }).open()
      return flushPromises()
    },
    ['POST', '/api/sms/add', { data: { code: expect.any(String), type: 'FILE_UPLOAD', expire: 600 } }],
  ],
  'subscribes to one more line': [
    async () => {
      jest.spyOn(nav, 'go').mockResolvedValue({ area: '130001', line: ['11312'], station: [] })
      const page = new LocationModel({})
      await page.open()
      return page.onAddLocationPress()
    },
    ['POST', '/api/location/add', { data: { area: '03', city: '130001', line: ['11312'], station: [], userId: user } }],
  ],
} satisfies { [what: string]: [press: () => unknown, ...changes: Change[]] }

/** Presses that ask first: cancelling changes nothing. */
const asking = [
  'hides the resume',
  'is no longer listed for full-time work',
  'is no longer listed for hourly work',
  'is no longer listed for IT cases',
  'hides the price in shared pictures',
  'removes a member of the company',
  'deletes one of the attached resumes',
  'deletes a post',
  'refuses an interview that was agreed to',
  'refuses to send a resume',
  'refuses to send a WeChat id',
  'deletes the account',
  'switches to the other identity',
  'blocks a person from their chat',
  'hides a position',
  'hides an IT case',
  'asks for a resume',
  'sends the own WeChat id unasked',
  'invites to an interview',
  'deletes a comment',
  'deletes a reply',
] as const
/** Presses with an action sheet, which can be cancelled. */
const offering = [
  'changes the job-hunting status',
  'blocks a person',
  'removes a member of the company',
  'sends one of several resumes',
  'deletes one of the attached resumes',
  'deletes a comment',
  'deletes a reply',
  'reports a recruiter from a chat',
  'reports a seeker from a chat',
] as const

afterEach(() => jest.restoreAllMocks())

const sends = [
  ...(['interviewConfirm', 'inviteInterview', 'sendAttachment', 'requireResume', 'sendWechat'] as const),
  ...(['sendMyselfWechat', 'sendWechatExchange', 'sendWechatExchangeV2Step2'] as const),
]

/** Changes on the server after answering all questions with yes or no, or cancelling the sheet. */
const changesOf = async (
  press: () => unknown,
  said: 'yes' | 'no' | 'cancel',
  refused: readonly Change[] = [],
  refuse = () => {},
) => {
  server.answers = {}
  session.cookie = 'mine'
  const card = { company: 'own' } as never
  appModel.user = { _id: user, phone: '1', name: '林悦', wechatId: 'wx', setting: { identity: 'jobhunt' }, card }
  if (said === 'no') sayNo()
  else sayYes()
  const told: (readonly unknown[])[] = []
  for (const send of sends) {
    jest.spyOn(im, send).mockImplementation(async (...given: unknown[]) => void told.push(['CHAT', send, given]))
  }
  // New messages are loaded before an interview is answered.
  jest.spyOn(im, 'getNimHistoryMsg').mockResolvedValue(true)
  server.answers['/api/delivery/get'] = ({ condition }: { condition: { type: string; recruiter: string } }) => ({
    _id: `${condition.type} of ${condition.recruiter}`,
  })
  server.answers['/api/message/get'] = ({ condition }: { condition: { from: string; to: string } }) => ({
    positions: [`of ${condition.from} with ${condition.to}`],
  })
  const itTalentDisplay = { name: true, salary: true }
  server.answers['/api/user/get'] = {
    _id: user,
    phone: '1',
    wechatId: 'wx',
    setting: { disturb: true },
    itTalentDisplay,
    card: { name: '周' },
  }
  server.answers['/api/hope/get'] = server.answers['/api/chanel/get'] = { _id: 'wish' }
  server.answers['/api/hope/list'] = {
    items: [
      { _id: 'first', position: '0103' },
      { _id: id, position: '0102' },
    ],
  }
  server.answers['/api/chanel/list'] = { items: [{ _id: 'subscription', line: '11302' }] }
  server.answers['/api/company/get'] = {
    _id: 'own',
    certification: ['paper'],
    status: '1',
    images: ['before', id, 'after'],
  }
  server.answers['/api/company/update'] = { _id: 'own' }
  const post = { isLikePress: true, content: 'text', user: 'author' }
  server.answers['/api/information/detail'] = { information: { _id: id, ...post }, care: {} }
  server.answers['/api/information/commentDetail'] = {
    _id: 'comment',
    informationId: 'post',
    user,
    isLikePress: true,
    informationContent: 'text',
    informationUser: 'author',
  }
  server.answers['/api/care/get'] = { _id: 'care', createBy: user, user: 'peer', type: 'bothCare' }
  server.answers['/api/resume/get'] = {
    _id: 'resume',
    itHistory: { itStartTime: '0001' },
    attach: ['before', id, 'after'].map(file),
  }
  server.answers['/api/user/friendDetail'] = {
    employee: { _id: 'peer' },
    resume: {},
    hope: { items: [] },
    care: {},
    friend: { _id: 'request', applyUser: 'peer', user, status: 'apply' },
  }
  server.answers['/api/itTalent/detail'] = { data: {} }
  // "Delete" is below "Rename".
  place = 1
  jest.spyOn(ActionSheet, 'ask').mockImplementation(async ({ length }) => (said === 'cancel' ? length - 1 : place))
  const asked = jest.spyOn(net, 'dopost')
  for (const [, path] of refused) server.answer(path, refuse)
  await press()
  const changed = asked.mock.calls.map(([path, sent, method]) => [method, path, sent])
  return [...told, ...changed.filter(([, path]) => !/Log|analytics|markedPositions/.test(String(path)))]
}

test.each(Object.entries(cases))('a user who %s changes only that on the server', async (_, [press, ...changes]) => {
  expect(await changesOf(press, 'yes')).toEqual(changes)
})

test.each(asking)('a user who %s is asked first, and "no" changes nothing', async what => {
  expect(await changesOf(cases[what][0], 'no')).toEqual([])
})

test.each(offering)('a user who %s can cancel the sheet, which changes nothing', async what => {
  expect(await changesOf(cases[what][0], 'cancel')).toEqual([])
})

const refusable = Object.entries(cases).filter(([, [, ...changes]]) => changes.some(([method]) => method !== 'CHAT'))

test.each(refusable)(
  'a user who %s sees a message if the server refuses, and nothing else happens',
  async (_, [press, ...changes]) => {
    const told = jest.spyOn(ToastService, 'show').mockReturnValue()
    const place = { isOpen: true, ok: jest.fn(), cancel: jest.fn() }
    jest.spyOn(nav, 'of').mockReturnValue(place)
    const done = [
      jest.spyOn(emitter, 'emit'),
      jest.spyOn(ListModel.prototype, 'remove'),
      jest.spyOn(appModel, 'save'),
      jest.spyOn(nav, 'cancel').mockReturnValue(),
      jest.spyOn(nav, 'ok').mockReturnValue(),
      place.ok,
      place.cancel,
    ]
    const refuse = () => {
      for (const call of done) call.mockClear()
      return Object.assign(new Error(), { code: 404 })
    }
    // If a press throws, its caller shows the failure.
    await changesOf(press, 'yes', changes as Change[], refuse).catch(error.perform)
    // A list that reloads after a failure has the server's state.
    const changed = done.flatMap(({ mock }) => mock.calls).filter(([event]) => event !== 'changeChanel')
    expect([told.mock.calls, changed]).toEqual([[['系统异常，请与客服联系']], []])
  },
)
