import type { Scene, SceneTable } from '#/core/router/scene'
import type { AllLimits } from '#/core/screen/PersistedCondition'
import type { CandidateCondition, JobKind } from '#contract'
import type { EmployeeFilterV2Params } from './EmployeeFilterV2/EmployeeFilterV2Model'
import type { FilterArbeitValues } from './FilterArbeit/FilterArbeitModel'
import type { ITCaseKeywordParams, ItKeywordSelection } from './ITCaseKeyword/ITCaseKeywordModel'
import type { ITCaseSearchParams } from './ITCaseSearchCondition/ITCaseSearchConditionModel'
import type { ITCaseSearchPersonListParams } from './ITCaseSearchPersonList/ITCaseSearchPersonListModel'
import type { ItCaseFilterV2Params } from './ItCaseFilterV2/ItCaseFilterV2Model'
import type { SearchKind } from './SearchCondition/SearchConditionModel'
import type { SearchFilterAnswer, SearchFilterParams } from './SearchFilter/SearchFilterModel'
import type { CandidateFilter, EngineerFilter } from './shared/filters'

/** The tab in which recruiters look for candidates, with its filters and search. */
export interface RecruitScenes {
  employeeFilterV2: Scene<
    EmployeeFilterV2Params,
    { filterCondition: CandidateFilter; searchCondition: AllLimits<CandidateFilter> }
  >
  itCaseFilterV2: Scene<ItCaseFilterV2Params, AllLimits<EngineerFilter>>
  corpRecruit: Scene<{ kind?: JobKind }>
  itCaseKeyword: Scene<ITCaseKeywordParams, ItKeywordSelection>
  itCaseSearchCondition: Scene<ITCaseSearchParams>
  itCaseSearchPersonList: Scene<ITCaseSearchPersonListParams>
  /** Keywords by kind; `keyword` holds the selected ids. Unused: engineers have `itCaseKeyword`. */
  keyword: Scene<{ keyword?: readonly string[] }, { keyword: string[] }>
  searchPersonList: Scene<{ params: CandidateCondition; kind: SearchKind }>
  searchCondition: Scene<{ kind: SearchKind }>
  /** Unused: lists of hourly workers use `searchFilter`. */
  filterArbeit: Scene<Partial<FilterArbeitValues>, FilterArbeitValues>
  searchFilter: Scene<SearchFilterParams, SearchFilterAnswer>
}

export const recruitScenes: SceneTable<RecruitScenes> = {
  employeeFilterV2: { load: async () => (await import('./EmployeeFilterV2/EmployeeFilterV2')).EmployeeFilterV2 },
  itCaseFilterV2: {
    language: 'ja',
    load: async () => (await import('./ItCaseFilterV2/ItCaseFilterV2')).ItCaseFilterV2,
  },
  corpRecruit: { load: async () => (await import('./Recruit/Recruit')).Recruit },
  itCaseKeyword: { language: 'ja', load: async () => (await import('./ITCaseKeyword/ITCaseKeyword')).ITCaseKeyword },
  itCaseSearchCondition: {
    language: 'ja',
    load: async () => (await import('./ITCaseSearchCondition/ITCaseSearchCondition')).ITCaseSearchCondition,
  },
  itCaseSearchPersonList: {
    language: 'ja',
    load: async () => (await import('./ITCaseSearchPersonList/ITCaseSearchPersonList')).ITCaseSearchPersonList,
  },
  keyword: { load: async () => (await import('./Keyword/Keyword')).Keyword },
  searchPersonList: { load: async () => (await import('./SearchPersonList/SearchPersonList')).SearchPersonList },
  searchCondition: { load: async () => (await import('./SearchCondition/SearchCondition')).SearchCondition },
  filterArbeit: { load: async () => (await import('./FilterArbeit/FilterArbeit')).FilterArbeit },
  searchFilter: { load: async () => (await import('./SearchFilter/SearchFilter')).SearchFilter },
}
