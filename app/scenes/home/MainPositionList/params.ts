interface Shown {
  /** The title. */
  categoryName: string
  /** The list can be ordered and narrowed. */
  showFilter?: boolean
}

export interface JobListParams extends Shown {
  mod: 'employee' | 'arbeit'
  /** Codes of position categories; without any, all. */
  positions: string[]
}

export interface CaseListParams extends Shown {
  mod: 'itcase'
  /** What the opener's tile stands for: no filter changes it. */
  itFilter: { workLanguage?: string[]; workProject?: string[] }
}

export type MainPositionListParams = JobListParams | CaseListParams
