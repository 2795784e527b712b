import type { ListReply, PositionRecord } from '../../contract/index.ts'
import type { ForPeople } from '../handler.ts'
import { inState } from '../openings.ts'
import { fields } from '../outside.ts'
import { found, page } from '../resource.ts'

/** What a recruiter's own tab asks. */
export const corpForPeople = {
  'GET /api/position/listByProfile': (query, { store, me }) => {
    const { status, ...condition } = fields(query.condition)
    const own = found(store, 'position', { ...condition, bossId: me._id }, me).filter(inState(status))
    return page(store, 'position', own, query, me) as unknown as ListReply<PositionRecord>
  },
} satisfies ForPeople
