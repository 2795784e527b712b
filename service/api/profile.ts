import type { ListReply, PositionRecord, PublisherOptions } from '../../contract/index.ts'
import type { ForPeople } from '../handler.ts'
import type { Resource } from '../kinds.ts'
import { fields } from '../outside.ts'
import { readList } from '../resource.ts'
import { type Person, seenBy } from '../rights.ts'
import type { Store } from '../store.ts'
import { recruiterSummary } from './corp.ts'
import { markedCases } from './partners.ts'

/** Those of the records that the person may see, by their id. */
const byId = <R extends Resource>(store: Store, kind: R, ids: (string | undefined)[], me: Person) =>
  Object.fromEntries(
    ids.flatMap(id => {
      const record = store.byId(kind, id)
      const seen = record && seenBy(store, kind, record, me)
      return seen ? [[seen._id, seen] as const] : []
    }),
  )

export const profileForPeople = {
  'GET /api/analyse/summary': (query, { store, me }) => {
    if (fields(query.condition).type === 'employee') return recruiterSummary(store, me)
    const deliveries = store.all('delivery', ({ createBy }) => createBy === me._id)
    const positionsOf = (type: 'delivery' | 'interview') =>
      deliveries.filter(delivery => delivery.type === type).flatMap(({ positions = [] }) => positions)
    // The lists behind the figures show what is still open.
    const open = new Set(
      store.all('position', position => seenBy(store, 'position', position, me) !== undefined).map(({ _id }) => _id),
    )
    const count = (ids: readonly (string | undefined)[]) => new Set(ids.filter(id => id && open.has(id))).size
    const marks = store.all('mark', ({ user, type }) => user === me._id && type === 'position')
    const talks = store.all('message', ({ from }) => from === me._id)
    return {
      posts: count(positionsOf('delivery')),
      interview: count(positionsOf('interview')),
      marks: count(marks.map(({ position }) => position)),
      msgs: count(talks.flatMap(({ positions = [] }) => positions)),
      attachment: store.first('resume', ({ user }) => user === me._id)?.attach ?? [],
    }
  },
  'GET /api/mark/companyList': (query, { store, me }) => {
    const { items, totalItems } = readList(store, 'mark', query, me)
    const companies = items.map(({ company }) => company)
    return { items, totalItems, options: { company: byId(store, 'company', companies, me) } }
  },
  'POST /api/position/markedPositions': (query, asked) =>
    fields(query.condition).toBusiness
      ? markedCases(query, asked)
      : (readList(asked.store, 'position', query, asked.me) as unknown as ListReply<PositionRecord, PublisherOptions>),
  'GET /api/unlike/companyListUnlike': (query, { store, me }) => {
    const { items, totalItems } = readList(store, 'unlike', query, me)
    const companies = items.map(({ id }) => id)
    return { items, totalItems, options: { company: byId(store, 'company', companies, me) } }
  },
  'GET /api/unlike/positionList': (query, { store, me }) => {
    const { items, totalItems } = readList(store, 'unlike', query, me)
    const ids = (name: 'id' | 'company' | 'boss') => items.map(item => item[name])
    const options = {
      position: byId(store, 'position', ids('id'), me),
      company: byId(store, 'company', ids('company'), me),
      user: byId(store, 'user', ids('boss'), me),
    }
    return { items, totalItems, options }
  },
  'GET /api/unlike/blackList': (query, { store, me }) => readList(store, 'unlike', query, me),
  'GET /api/user/getAppStoreUrl': () => ({ errMsg: '敬请期待', url: '' }),
} satisfies ForPeople
