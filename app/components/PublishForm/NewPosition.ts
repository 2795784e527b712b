import { isEqual, omit, pick } from 'es-toolkit'
import { net } from '#/core/ServiceHub'
import type { AnyPosition } from '#contract'

type Sent = Partial<AnyPosition>

/** The id of the newest position of this name, if it is the one that was sent. */
const idOf = async (sent: Sent) => {
  const { boss, name } = sent
  const query = { condition: { boss, name }, sort: { createAt: -1 }, limit: 1 } as const
  const [newest] = (await net.get('/api/position/list', query, false)).items
  const content = omit(JSON.parse(JSON.stringify(sent)) as Sent, ['status'])
  const isSame = newest && isEqual(pick(newest, Object.keys(content) as (keyof Sent)[]), content)
  return isSame ? newest._id : undefined
}

/** A position that is to be added once, also when the answer is lost on its way and the person saves again. */
export class NewPosition {
  private unanswered?: Sent

  /** `send` gets the id of what an earlier save has left at the server after all. */
  async save(data: Sent, send: (id?: string) => Promise<unknown>) {
    const id = this.unanswered && (await idOf(this.unanswered))
    this.unanswered = data
    await send(id)
    this.unanswered = undefined
  }
}
