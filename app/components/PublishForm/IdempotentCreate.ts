import { mapValues } from 'es-toolkit/object/mapValues'
import { omit } from 'es-toolkit/object/omit'
import { pick } from 'es-toolkit/object/pick'
import { pickBy } from 'es-toolkit/object/pickBy'
import { isEqual } from 'es-toolkit/predicate/isEqual'
import { DAY } from '#/core/helper/time'
import { net } from '#/core/ServiceHub'
import type { AnyPosition, ItTalentRecord, RecordMeta } from '#contract'

interface Published {
  position: AnyPosition
  itTalent: ItTalentRecord
}
type Kind = keyof Published

/** What was sent last is among the newest of its recruiter. */
const newest: { [K in Kind]: (sent: Partial<Published[K]>) => Promise<{ items: RecordMeta[] }> } = {
  position: ({ boss: bossId = '', type }) =>
    net.get(
      '/api/position/listByProfile',
      { condition: { bossId, type }, skip: 0, limit: 18, sort: { updateAt: 'desc' } },
      false,
    ),
  itTalent: ({ boss, name: keyword }) =>
    net.get('/api/itTalent/list', { condition: { boss, keyword }, skip: 0, limit: 18 }, false),
}

/** What a record says, in whichever form: the server keeps some numbers as texts, and may leave out what is empty. */
const said = (value: unknown): unknown => {
  if (typeof value === 'number') return String(value)
  if (value === '' || value === null) return undefined
  if (typeof value !== 'object') return value
  if (Array.isArray(value)) return value.length ? value.map(said) : undefined
  const parts = pickBy(mapValues(value as object, said), part => part !== undefined)
  return Object.keys(parts).length ? parts : undefined
}

/** The id of what was sent, if it got there after all. */
const idOf = async <K extends Kind>(kind: K, sent: Partial<Published[K]>) => {
  const { items } = await newest[kind](sent)
  const content = omit(sent as Record<string, unknown>, ['status'])
  const isSame = (found: object) => isEqual(said(pick(found as typeof content, Object.keys(content))), said(content))
  // Whoever offers the same again as weeks ago must not write over that one. A day, as a phone's clock may be wrong.
  const isOlder = ({ createAt }: RecordMeta) => Date.now() - Date.parse(createAt) > DAY
  return items.find(found => !isOlder(found) && isSame(found))?._id
}

/** What is to be added once, also when the answer is lost on its way and the person saves again. */
export class IdempotentCreate<K extends Kind> {
  private unanswered?: Partial<Published[K]>
  private readonly kind: K

  constructor(kind: K) {
    this.kind = kind
  }

  /** The app may be ended before the answer comes: a form that is given back asks for what has arrived. */
  get toKeep() {
    return this.unanswered
  }
  set toKeep(sent) {
    this.unanswered = sent
  }

  /** `send` gets the id of what an earlier save has left at the server after all. */
  async save(data: Partial<Published[K]>, send: (id?: string) => Promise<unknown>) {
    const id = this.unanswered && (await idOf(this.kind, this.unanswered))
    this.unanswered = data
    await send(id)
    this.unanswered = undefined
  }
}
