import type { FoundCompany } from '../../contract/index.ts'
import type { ForAll } from '../handler.ts'
import { fields, text } from '../outside.ts'
import { page } from '../resource.ts'
import { seenBy } from '../rights.ts'

/** Names are found in wide and narrow letters, large and small ones. */
const plain = (name = '') => name.normalize('NFKC').toLowerCase().replace(/\s/g, '')

export const companiesForAll = {
  'GET /api/company/cardCompanyList': (query, { store, me }) => {
    const sought = plain(text(fields(query.condition).shortName))
    const holds = ({ name, shortName }: { name?: string; shortName?: string }) =>
      [shortName, name].some(known => plain(known).includes(sought))
    const seen = store.all('company', holds).flatMap(company => seenBy('company', company, me) ?? [])
    const { items, ...rest } = page(store, 'company', seen, query, me)
    const recruiters = (company: string) =>
      store.all('user', ({ card, valid }) => card?.company === company && valid !== 0).length
    return { ...rest, items: items.map((company): FoundCompany => ({ ...company, length: recruiters(company._id) })) }
  },
} satisfies ForAll
