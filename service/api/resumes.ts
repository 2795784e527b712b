import { isDeepStrictEqual } from 'node:util'
import type { AskedByPerson, ForPeople } from '../handler.ts'
import { fields, isFields, list } from '../outside.ts'
import { readOne, updateOne } from '../resource.ts'

/** What the review has found wrong with an entry counts until the entry has changed. */
const reviewed = (entries: unknown, before: readonly { reviewCheck?: unknown }[] = []) =>
  list(entries).map(entry => {
    if (!isFields(entry)) return entry
    const { reviewCheck: _, ...content } = entry
    const known = before.find(({ reviewCheck: _, ...former }) => isDeepStrictEqual(former, content))
    return known ?? content
  })

const update = (body: { readonly data?: unknown }, { store, me }: AskedByPerson) => {
  const data = fields(body.data)
  const before = store.first('resume', ({ user }) => user === me._id)
  const { experience, education, vantage } = data
  const checked = {
    ...data,
    ...(Array.isArray(experience) && { experience: reviewed(experience, before?.experience) }),
    ...(Array.isArray(education) && { education: reviewed(education, before?.education) }),
  }
  return store.together(() => {
    const saved = updateOne(store, 'resume', { ...body, data: checked }, me)
    const isNew = before?.reviewVantage && vantage !== undefined && vantage !== before.vantage
    const now = isNew && store.first('resume', ({ user }) => user === me._id)
    return now ? store.update('resume', now, { reviewVantage: undefined }) : saved
  })
}

export const resumesForPeople = {
  'PUT /api/resume/update': update,
  'POST /api/resume/update': update,
  'GET /api/resume/getV2': (query, { store, me }) => readOne(store, 'resume', query, me),
  'PUT /api/resume/updateAgreeSendAttach': (body, { store, me }) => {
    const agreeSendAttachToB = fields(body.data).agreeSendAttachToB === true
    return updateOne(store, 'resume', { condition: { user: me._id }, data: { agreeSendAttachToB } }, me)
  },
} satisfies ForPeople
