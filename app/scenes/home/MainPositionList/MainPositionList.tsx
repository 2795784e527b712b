import { CaseList } from './CaseList'
import { JobList } from './JobList'
import type { MainPositionListParams } from './params'

/** The positions behind a tile or a title of the home tab. */
export const MainPositionList = (params: MainPositionListParams) =>
  params.mod === 'itcase' ? <CaseList {...params} /> : <JobList {...params} />
