import { openChat } from '#/core/actions/openChat'
import { UnreachableError } from '#/core/error/CustomError'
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

/** What the server says of the other person. */
const ask = (entry: ChatEntry) =>
  Promise.all([
    net.get('/api/user/get', { id: entry.uid, select: 'valid, name, card, setting' }),
    appModel.user.setting?.identity === 'jobhunt'
      ? net.get('/api/unlike/checkShieldComp', { boss: entry.uid }, false)
      : { shield: false },
    entry.position ? workOfRecruiter(entry) : workOfSeeker(entry),
  ])

/** Without a network a conversation opens as the list knows it: what was written lies on the phone. */
const recall = ({ position, companyName: company }: ChatEntry): Awaited<ReturnType<typeof ask>> => [
  { setting: { identity: position ? 'recruit' : 'jobhunt' } },
  { shield: false },
  { position, company },
]

/** Opens the chat that belongs to a conversation, unless the person has gone elsewhere meanwhile. */
export const openSession = async (entry: ChatEntry, isSeen: () => boolean) => {
  const { uid, name, remark, avatar, userLogout, isFriend } = entry
  const { identity } = appModel.user.setting ?? {}
  const [peer, { shield }, work] = await ask(entry).catch(failure => {
    if (failure instanceof UnreachableError) return recall(entry)
    throw failure
  })
  if (peer.valid === 0) await im.markRead(uid)
  if (!isSeen()) return
  if (shield) return void toast.show(i('该公司已经被您屏蔽，解除屏蔽后可以继续沟通。'))
  const user = { _id: uid, name, remark, avatar, ...work }
  if (identity === 'recruit' && peer.setting?.identity === 'recruit') openChat('talentChat', { user })
  else openChat('chat', { user: { ...user, userLogout, isFriend } })
}
