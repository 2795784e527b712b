import { omit } from 'es-toolkit/object/omit'
import { pick } from 'es-toolkit/object/pick'
import { isEqual } from 'es-toolkit/predicate/isEqual'
import { net } from '#/core/ServiceHub'
import type { AnyPosition, ItTalentRecord, Kept } from '#contract'

interface Published {
  position: AnyPosition
  itTalent: ItTalentRecord
}
type Kind = keyof Published

const newest: { [K in Kind]: (sent: Partial<Published[K]>) => Promise<{ items: Kept[] }> } = {
  position: ({ boss, name }) =>
    net.get('/api/position/list', { condition: { boss, name }, sort: { createAt: -1 }, limit: 1 }, false),
  itTalent: ({ boss, name }) =>
    net.get('/api/itTalent/list', { condition: { boss, name }, sort: { createAt: -1 }, limit: 1 }, false),
}

/** What a record says, in whichever form: the server keeps some numbers as texts, and leaves out what is blank. */
const said = (record: object): object =>
  JSON.parse(
    JSON.stringify(record, (_, value: unknown) => {
      if (typeof value === 'number') return String(value)
      return value === '' || value === null ? undefined : value
    }),
  )

/** The id of the newest record of this name, if it is the one that was sent. */
const idOf = async <K extends Kind>(kind: K, sent: Partial<Published[K]>) => {
  const [found] = (await newest[kind](sent)).items
  const content = omit(sent as Record<string, unknown>, ['status'])
  const isSame = found && isEqual(said(pick(found as object as typeof content, Object.keys(content))), said(content))
  return isSame ? found._id : undefined
}

/** What is to be added once, also when the answer is lost on its way and the person saves again. */
export class NewRecord<K extends Kind> {
  private unanswered?: Partial<Published[K]>
  private readonly kind: K

  constructor(kind: K) {
    this.kind = kind
  }

  /** `send` gets the id of what an earlier save has left at the server after all. */
  async save(data: Partial<Published[K]>, send: (id?: string) => Promise<unknown>) {
    const id = this.unanswered && (await idOf(this.kind, this.unanswered))
    this.unanswered = data
    await send(id)
    this.unanswered = undefined
  }
}
