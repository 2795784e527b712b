import type { SignedInHandlers } from '../handler.ts'
import { fields } from '../records/input.ts'
import { readOne, updateOne } from '../rights/resource.ts'

export const resumesSignedIn = {
  'GET /api/resume/getV2': (query, { store, me }) => readOne(store, 'resume', query, me),
  'PUT /api/resume/updateAgreeSendAttach': (body, { store, me }) => {
    const agreeSendAttachToB = fields(body.data).agreeSendAttachToB === true
    return updateOne(store, 'resume', { condition: { user: me._id }, data: { agreeSendAttachToB } }, me)
  },
} satisfies SignedInHandlers
