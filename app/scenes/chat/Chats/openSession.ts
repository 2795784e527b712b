import { openChat } from '#/core/actions/openChat'
import { helper, i, im, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ChatPeer } from '../scenes'
import type { ChatEntry } from './entries'

type Work = Pick<ChatPeer, 'position' | 'company'>

/** The title and the company of whoever has a card. */
const workOfRecruiter = async ({ position, company }: ChatEntry): Promise<Work> => {
  const { shortName = '' } = await net.get('/api/company/get', { id: company, select: 'shortName' }, false)
  return { position, company: shortName }
}

/** What a seeker does now, or did last: "至今" comes after every month. */
const workOfSeeker = async ({ uid }: ChatEntry): Promise<Work> => {
  const { experience = [] } = await net.get(
    '/api/resume/get',
    { condition: { user: uid }, select: 'experience' },
    false,
  )
  const [last] = experience.toSorted((a, b) => (b.end ?? '').localeCompare(a.end ?? ''))
  return { position: last && helper.flatPositions()[last.position], company: last?.company ?? '' }
}

/** Opens the chat that belongs to a conversation, unless the person has gone elsewhere meanwhile. */
export const openSession = async (entry: ChatEntry, isSeen: () => boolean) => {
  const { uid, name, remark, avatar, userLogout, isFriend } = entry
  const { identity } = appModel.user.setting ?? {}
  const [peer, { shield }, work] = await Promise.all([
    net.get('/api/user/get', { id: uid, select: 'valid, name, card, setting' }, false),
    identity === 'jobhunt' ? net.get('/api/unlike/checkShieldComp', { boss: uid }, false) : { shield: false },
    entry.position ? workOfRecruiter(entry) : workOfSeeker(entry),
  ])
  if (peer.valid === 0) await im.markRead(uid)
  if (!isSeen()) return
  if (shield) return void toast.show(i('该公司已经被您屏蔽，解除屏蔽后可以继续沟通。'))
  const user = { _id: uid, name, remark, avatar, ...work }
  if (identity === 'recruit' && peer.setting?.identity === 'recruit') openChat('talentChat', { user })
  else openChat('chat', { user: { ...user, userLogout, isFriend } })
}
