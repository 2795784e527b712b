import type { PublishRemind, ServerUser } from '../../contract/index.ts'
import { invalid, refused } from '../fault.ts'
import type { ForAll, ForPeople } from '../handler.ts'
import { fields, needed, text } from '../outside.ts'
import { readOne, updateOne } from '../resource.ts'
import { hashed, useCode } from '../secrets.ts'
import { wechatAccount } from '../wechat.ts'

const passwordForm = /^(?=.*[a-z])(?=.*\d)\S{8,16}$/i
const mailForm = /^[\w.-]+@[\w-]+(\.[\w-]+)+$/
const mayPublish = (): PublishRemind => ({})

export const userForAll = {
  /** Whoever signs in or binds something first asks whether a number or an address has an account. It learns no more than that. */
  'GET /api/user/get': (query, { store, me }) => {
    const { phone, email } = fields(query.condition)
    if (phone === undefined && email === undefined) return readOne(store, 'user', query, me)
    const sought = text(phone ?? email)
    const key = phone === undefined ? 'email' : 'phone'
    const user = store.first('user', found => Boolean(sought) && found[key] === sought && found.valid !== 0)
    if (!user) return {}
    return key === 'phone' ? { phone: sought } : { _id: user._id, email: sought }
  },
} satisfies ForAll

export const userForPeople = {
  'PUT /api/user/update': (body, { store, me }) => {
    // The choice of the job-hunting status comes beside the id.
    const status = text(body.status)
    const data = { ...fields(body.data), ...(status && { status }) }
    if ('email' in data && data.email && !mailForm.test(text(data.email))) throw invalid('邮箱格式错误')
    return updateOne(store, 'user', { id: me._id, data }, me)
  },
  'PUT /api/account/updateUser': ({ id: _, ...data }, { store, me }) =>
    updateOne(store, 'user', { id: me._id, data }, me),

  'PUT /api/user/phoneChange': (body, { store, me }) => {
    const phone = needed(body.phone, '请输入您的手机号', 20)
    if (store.first('user', user => user.phone === phone && user._id !== me._id && user.valid !== 0))
      throw refused('该手机号已被其他账号使用')
    useCode(store, `${me._id}:${phone}`, text(body.code))
    store.update('user', me, { phone })
    return {}
  },
  'PUT /api/user/restPass': async (body, { store, me }) => {
    const password = text(body.password)
    if (!passwordForm.test(password)) throw invalid('密码错误,8~16位,字母数字特殊符号组成')
    const kept = store.byId('secret', me._id)
    const secret = { password: await hashed(password) }
    if (kept) store.update('secret', kept, secret)
    else store.add('secret', { _id: me._id, ...secret })
    store.update('user', me, { password: 'true' })
    return {}
  },
  'POST /api/user/logout': (_, { store, me, sessions }) => {
    const gone: Partial<ServerUser> = { valid: 0, phone: undefined, email: undefined, unionid: undefined }
    store.update('user', me, gone)
    sessions.endAll(me._id)
    return {}
  },
  'GET /api/user/clearPushId': (_, { store, session }) => {
    store.update('session', session, { pushId: undefined })
    return {}
  },

  'GET /api/user/checkCanPublish': mayPublish,
  'GET /api/user/checkUpdatePosition': mayPublish,
  'GET /api/user/checkUpdateItPosition': mayPublish,
  'GET /api/user/checkUpdateTalent': mayPublish,
  'GET /api/user/canAccess': () => true,
  'POST /api/user/getReviewUserStatus': () => ({ result: true }),
  'GET /api/user/getWechatService': () => ({ corpId: 'kivo', errMsg: '', url: '' }),
  'POST /api/user/recoredUseDuration': () => ({}),
  'POST /api/user/sendMail': (body, { outbox }) => {
    const mail = text(body.mail)
    if (!mailForm.test(mail)) throw invalid('邮箱格式错误')
    outbox.send({
      by: 'mail',
      to: mail,
      title: '【Kivo】请确认您的邮箱',
      text: `${text(body.name)} 您好，请确认您的邮箱地址。`,
    })
    return {}
  },

  'GET /api/wechat/bind': (query, { store, me }) => {
    const { unionid, nickname } = wechatAccount(text(query.code))
    if (store.first('user', user => user.unionid === unionid && user._id !== me._id)) return { wechatUsed: true }
    store.update('user', me, { unionid, wechatNick: nickname })
    return { unionid, nickname }
  },
  'GET /api/wechat/unbind': (_, { store, me }) => {
    store.update('user', me, { unionid: undefined, wechatNick: undefined })
    return {}
  },
} satisfies ForPeople
