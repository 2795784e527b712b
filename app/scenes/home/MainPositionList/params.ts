interface Shown {
  /** Title of the list. */
  categoryName: string
  /** Shows sort orders and filters. */
  showFilter?: boolean
}

export interface JobListParams extends Shown {
  mod: 'employee' | 'arbeit'
  /** Codes of position categories; empty for all. */
  positions: string[]
}

export interface CaseListParams extends Shown {
  mod: 'itcase'
  /** Condition of the tile, which filters do not change. */
  itFilter: { workLanguage?: string[]; workProject?: string[] }
}

export type MainPositionListParams = JobListParams | CaseListParams
