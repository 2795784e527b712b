import type { Endpoint, ListQuery, MaybeRecord } from './shapes.ts'
import type { ServerUser } from './user.ts'

export interface AccountApi {
  'GET /api/account/get': Endpoint<ListQuery<ServerUser & { active: boolean }>, MaybeRecord<ServerUser>>
}
