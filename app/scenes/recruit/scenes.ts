import type { PendingScene, Scene, SceneTable } from '#/core/router/scene'
import type { CandidateCondition } from '#contract'
import type { FilterArbeitValues } from './FilterArbeit/FilterArbeitModel'
import type { SearchKind } from './SearchCondition/SearchConditionModel'
import type { SearchFilterAnswer, SearchFilterParams } from './SearchFilter/SearchFilterModel'

export interface RecruitScenes {
  employeeFilterV2: PendingScene
  itCaseFilterV2: PendingScene
  corpRecruit: PendingScene
  itCaseKeyword: PendingScene
  itCaseSearchCondition: PendingScene
  itCaseSearchPersonList: PendingScene
  /** Keywords by kind; `keyword` holds the ids of those picked. */
  keyword: Scene<{ keyword?: readonly string[] }, { keyword: string[] }>
  searchPersonList: Scene<{ params: CandidateCondition; kind: SearchKind }>
  searchCondition: Scene<{ kind: SearchKind }>
  filterArbeit: Scene<Partial<FilterArbeitValues>, FilterArbeitValues>
  searchFilter: Scene<SearchFilterParams, SearchFilterAnswer>
}

export const recruitScenes: SceneTable<RecruitScenes> = {
  employeeFilterV2: {},
  itCaseFilterV2: {},
  corpRecruit: {},
  itCaseKeyword: {},
  itCaseSearchCondition: {},
  itCaseSearchPersonList: {},
  keyword: { load: async () => (await import('./Keyword/Keyword')).Keyword },
  searchPersonList: { load: async () => (await import('./SearchPersonList/SearchPersonList')).SearchPersonList },
  searchCondition: { load: async () => (await import('./SearchCondition/SearchCondition')).SearchCondition },
  filterArbeit: { load: async () => (await import('./FilterArbeit/FilterArbeit')).FilterArbeit },
  searchFilter: { load: async () => (await import('./SearchFilter/SearchFilter')).SearchFilter },
}
