import type { ItCaseCard, JobCard, Payload, Reply, TalentCard } from '#/core/storage/records/messages'
import { i, j } from '#/data/I18n'
import type { AttachResumeEntry } from '#contract'

/** A message to send, with the notices that go with it. */
export interface Outgoing {
  text: string
  payload: Payload
  /** Texts of the push notice: for the receiver, then for the sender's list. */
  notice?: [toMsg: string, fromMsg: string]
  mail?: { option: JobCard | ItCaseCard | null; attachment?: AttachResumeEntry | '' }
}

type Card = JobCard | ItCaseCard

const myWechat = (id: string) => `我的微信是【${id}】`

const file = ({ id, type: mime, size }: AttachResumeEntry): Payload<'attachment'> => ({
  type: 'attachment',
  file: id,
  mime,
  size,
  action: 'accept',
})

const aboutCard = ({ name }: Card): Outgoing['notice'] => [
  j('就') + name + j('职位和您沟通。'),
  j('就') + name + j('职位正在进行沟通。'),
]

/** Builds the messages of each kind. */
export const outgoing = {
  text: (text: string): Outgoing => ({ text, payload: { type: 'text' }, notice: [text, text] }),
  greet: (text: string): Outgoing => ({ text, payload: { type: 'greet' }, notice: [text, text] }),
  image: ({ id, type: mime }: { id: string; type: string }): Outgoing => ({
    text: id,
    payload: { type: 'image', mime, file: id },
    notice: [j('发来了图片。'), j('[图片]')],
  }),
  card: (card: Card): Outgoing => ({
    text: card._id,
    payload: { ...card, type: 'card', jobContent: '' },
    notice: aboutCard(card),
    mail: { option: card },
  }),
  talentCard: (talent: TalentCard): Outgoing => ({
    text: talent._id,
    payload: { ...talent, type: 'talentCard' },
    notice: [j('就人才「') + talent.name + j('」和您沟通。'), j('就人才「') + talent.name + j('」正在进行沟通。')],
  }),
  attachment: (resume: AttachResumeEntry | '' | undefined, action: Reply): Outgoing =>
    resume
      ? {
          text: resume.name,
          payload: { ...file(resume), action },
          notice: [i('已向您发来简历。'), i('您已发送简历。')],
          mail: { option: null, attachment: resume },
        }
      : {
          text: i('对方拒绝向您发送简历'),
          payload: { type: 'attachment', action: 'deny' },
          notice: [i('拒绝向您发送简历。'), i('您已拒绝发送简历。')],
          mail: { option: null, attachment: '' },
        },
  wechat: (id: string, action: Reply): Outgoing => ({
    text: id,
    payload: { type: 'wechat', action },
    notice:
      action === 'accept'
        ? [i(`${myWechat(id)}，等待您添加`), i(myWechat(id))]
        : [i('拒绝向您告知微信'), i('您已拒绝告知微信。')],
  }),
  myselfWechat: (id: string): Outgoing => ({
    text: myWechat(id),
    payload: { type: 'sendMyselfWechat' },
    notice: [`${myWechat(id)}，等待您添加`, myWechat(id)],
  }),
  wechatExchange: (text: string): Outgoing => ({
    text,
    payload: { type: 'wechatrexchange' },
    notice: ['已向您主动提供微信，希望获得您的微信', '您已发送获取微信请求'],
  }),
  wechatExchangeStep2: (text: string): Outgoing => ({ text, payload: { type: 'wechatrexchange' } }),
  requireResume: (): Outgoing => ({
    text: i('我想要一份您的附件简历'),
    payload: { type: 'requireResume' },
    notice: [i('想要一份您的简历。'), i('我想要一份您的简历。')],
  }),
  inviteInterview: (interviewTime: string): Outgoing => ({
    text: interviewTime,
    payload: { type: 'inviteInterview', interviewTime },
    notice: [i('邀请您参加面试。'), i('您已发送面试邀请。')],
  }),
  interviewConfirm: (action: Reply): Outgoing =>
    action === 'accept'
      ? {
          text: i('对方同意了您的面试邀请'),
          payload: { type: 'interviewConfirm', action },
          notice: [i('同意了您的面试邀请。'), i('您已同意面试邀请。')],
        }
      : {
          text: i('对方拒绝了您的面试邀请'),
          payload: { type: 'interviewConfirm', action },
          notice: [i('拒绝了您的面试邀请。'), i('您已拒绝面试邀请。')],
        },
  pass: (text: string, fromText: string): Outgoing => ({
    text,
    payload: { type: 'pass' },
    notice: [text, fromText],
  }),
}

/** Messages of a delivery of recommended positions, by kind. */
export interface Recommended {
  card: JobCard | ItCaseCard
  attachment: AttachResumeEntry
  greet: string
}

export const recommended: { [K in keyof Recommended]: (payload: Recommended[K]) => Outgoing } = {
  card: card => ({ ...outgoing.card(card), payload: { ...card, type: 'card' } }),
  attachment: resume => ({
    ...outgoing.attachment(resume, 'accept'),
    notice: [j('向您发来简历。'), j('您已发送简历。')],
  }),
  greet: outgoing.greet,
}
