import type { Asked, ForAll } from '../handler.ts'
import { type Fields, fields } from '../outside.ts'

const most = 5000
const biggest = 20_000

const keep =
  (about: string) =>
  (body: object, { store, me }: Asked) => {
    const written = JSON.stringify(body)
    store.add('log', { about, user: me?._id, data: written.length > biggest ? written.slice(0, biggest) : body })
    const old = store.all('log')
    if (old.length > most) for (const record of old.slice(0, -most)) store.remove('log', record)
    return {}
  }

/** What the app tells of its own doings is kept as it came, from guests too. */
export const logsForAll = {
  'POST /api/systemLog/add': keep('system'),
  'POST /api/debug/send': keep('debug'),
  'POST /api/recordUserLog/add': keep('user'),
  'POST /api/positionLog/add': keep('position'),
  'GET /api/positionLog/count': (query, { store }) => {
    const { position, type } = fields(query.condition)
    const isMeant = (entry: Fields) => entry.position === position && entry.type === type
    return store.all('log', log => log.about === 'position' && isMeant(fields(fields(log.data).data))).length
  },
  'POST /api/candidateLog/add': keep('candidate'),
  'POST /api/analytics/add': keep('analytics'),
} satisfies ForAll
