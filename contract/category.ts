import type { Endpoint, ListReply, RecordMeta } from './shapes.ts'

/** One entry of the shared vocabulary; records hold its `categoryId`. */
export interface CategoryItem extends Partial<RecordMeta> {
  /** A path such as "Env/DevLang". */
  group: string
  /**
   * Unique within each of Env, Field, Lang and Qualify. Those of "Education" are the keys of list 4003. In Lang/Japanese,
   * DevExperience, Env/DevLang and WorkProcess the first entry is "100", 不問: no limit.
   */
  categoryId: string
  value: string
  sort?: number
  /** "000000000000000000000001" for the system's own entries. */
  createBy: string
  name?: string
  valid?: 0 | 1
  custom?: boolean
  description?: string
  key?: string
}

export interface CategoryCondition {
  /** The groups whose name begins with this text. */
  groupprefix?: string
  categories?: string[]
  groups?: string[]
  group?: string
  valid?: { $eq: 1 }
}

export interface CategoryApi {
  'GET /api/category/list': Endpoint<{ condition?: CategoryCondition; select?: string }, ListReply<CategoryItem>>
  /** Keeps the categories that a person typed in the own IT resume. */
  'POST /api/category/upsertFromResume': Endpoint<{ datas: CategoryItem[]; removeIds: string[] }, unknown>
}
