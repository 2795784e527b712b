import { retry } from 'es-toolkit/function/retry'
import { failureKind } from '#/core/error/failureKind'
import { error, net } from '#/core/ServiceHub'
import { signedIn } from '#/core/tool'
import { queue } from '#/core/utils/queue'
import type { DeliveryRecord } from '#contract'
import type { ChatModel } from './ChatModel'

/** Delays before a change is retried that the server may not have received. */
const RETRY_MS = [3000, 30_000, 60_000]

const shouldRetry = (failure: unknown) => failureKind(failure) === 'tryAgain'

type Change = (condition: { createBy: string; recruiter: string; type: DeliveryRecord['type'] }) => Promise<unknown>

/** The last change to each record: a retry of an older one would undo it. */
const newest = new Map<string, Change>()
const turns = queue()

/** What a record tells of has gone out already: nobody waits for it, or is told to send that again. */
const inBackground = (recruiter: string, type: DeliveryRecord['type'], change: Change) => {
  const createBy = signedIn()
  if (!createBy) return
  const record = [createBy, recruiter, type].join()
  newest.set(record, change)
  const attempt = async () => {
    if (signedIn() === createBy && newest.get(record) === change) await change({ createBy, recruiter, type })
  }
  const rules = { retries: RETRY_MS.length, delay: (at: number) => RETRY_MS[at] ?? 0, shouldRetry }
  void retry(() => turns(attempt), rules).catch(error.perform)
}

/** Notes that the seeker has sent a resume, or agreed to an interview, and for which positions. */
export const updateDelivery = (chat: ChatModel, recruiter: string, type: DeliveryRecord['type']) =>
  inBackground(recruiter, type, async condition => {
    const [{ positions = [] }, { _id: id }] = await Promise.all([
      net.get(
        '/api/message/get',
        { condition: { from: condition.createBy, to: recruiter }, select: 'positions' },
        false,
      ),
      net.get('/api/delivery/get', { condition }, false),
    ])
    if (id) await net.put('/api/delivery/update', { id, data: { positions } }, false)
    else await net.post('/api/delivery/add', { data: { positions, recruiter, type } }, false)
    chat.point('D', { ptype: '' })
  })

/** Takes back that the seeker has agreed to an interview. */
export const removeInterview = (recruiter: string) =>
  inBackground(recruiter, 'interview', async condition => {
    const { _id: id } = await net.get('/api/delivery/get', { condition }, false)
    if (id) await net.remove('/api/delivery/remove', { id }, false)
  })
