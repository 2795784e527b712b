import { CaseList } from './CaseList'
import { JobList } from './JobList'
import type { MainPositionListParams } from './params'

/** Full list behind a tile or title of the home tab. */
export const MainPositionList = (params: MainPositionListParams) =>
  params.mod === 'itcase' ? <CaseList {...params} /> : <JobList {...params} />
