import type { Endpoint, ListQuery, ListReply, MaybeRecord, RecordMeta, ResourceApi } from './shapes.ts'

export interface CompanyRecord extends RecordMeta {
  name: string
  shortName: string
  /** IndustryTable, such as "01". */
  industry: string
  /** List 4001, such as "0000". */
  size: string
  logo: string
  description: string
  address: string
  /** File id of a map. */
  addressMap?: string
  /** PrefectureTable or MunicipalityTable, such as "130001". The server derives it from the address. */
  city: string
  site: string
  images: string[]
  certification?: string[]
  /** "0" not certified or under review, "1" certified, "2" rejected. */
  status: '0' | '1' | '2'
  createBy: string
  /** List 4014, such as "0001". */
  grade?: string
  gradeStart?: string
  gradeEnd?: string
}

/** A company that a recruiter has named and that is still to be created. */
export type CompanyDraft = Pick<
  CompanyRecord,
  'logo' | 'name' | 'size' | 'shortName' | 'industry' | 'certification' | 'status'
>

/** A company in the results of a search by name. */
export interface FoundCompany extends CompanyRecord {
  /** Number of its recruiters. */
  length: number
}

export interface CompanyApi extends ResourceApi<'company', CompanyRecord, 'GET get' | 'POST add'> {
  /** Ignores the proposed short name, which editors of the whole record send along. */
  'PUT /api/company/update': Endpoint<
    { id: string; data: Partial<CompanyRecord> & { suggestName?: string } },
    MaybeRecord<CompanyRecord>
  >
  /** Companies whose short or full name contains `shortName`; all without one. */
  'GET /api/company/cardCompanyList': Endpoint<
    ListQuery & { condition: { shortName?: string } },
    ListReply<FoundCompany>
  >
}
