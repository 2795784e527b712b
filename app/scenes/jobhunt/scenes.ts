import type { Scene, SceneTable } from '#/core/router/scene'
import { railways } from '#/data/railways'
import type { ArbeitFilterValues } from './ArbeitFilter/ArbeitFilterModel'
import type { EmployeeFilterAnswer, EmployeeFilterParams } from './EmployeeFilter/EmployeeFilterModel'
import type { CompanyLimitsTaker } from './Filter/FilterModel'
import type { ITCaseFilterParams } from './ITCaseFilter/ITCaseFilterModel'
import type { JobHuntKind, JobHuntParams } from './JobHunt/JobHuntModel'

/** The tab in which seekers look for work, with its filters and search. */
export interface JobHuntScenes {
  /** Filter for companies; passes the result to the list's model. */
  filter: Scene<{ fromModel: CompanyLimitsTaker }>
  location: Scene<{ arbeitModel?: { initChanel(): unknown } }>
  arbeitFilter: Scene<Partial<ArbeitFilterValues>, ArbeitFilterValues>
  employeeFilter: Scene<EmployeeFilterParams, EmployeeFilterAnswer>
  /** Resolves with the changed condition. */
  itCaseFilter: Scene<ITCaseFilterParams, Pick<ITCaseFilterParams, 'condition'>>
  personJobHunt: Scene<JobHuntParams>
  searchResume: Scene<{ kind?: JobHuntKind }>
}

export const jobHuntScenes: SceneTable<JobHuntScenes> = {
  filter: { load: async () => (await import('./Filter/Filter')).Filter },
  location: { load: async () => (await import('./Location/Location')).Location },
  arbeitFilter: { load: async () => (await import('./ArbeitFilter/ArbeitFilter')).ArbeitFilter },
  employeeFilter: { load: async () => (await import('./EmployeeFilter/EmployeeFilter')).EmployeeFilter },
  itCaseFilter: { language: 'ja', load: async () => (await import('./ITCaseFilter/ITCaseFilter')).ITCaseFilter },
  personJobHunt: {
    load: async () => {
      // Preloads the tables for the rows; whoever awaits them handles a failure.
      railways().catch(() => {})
      return (await import('./JobHunt/JobHunt')).JobHunt
    },
  },
  searchResume: { load: async () => (await import('./SearchResume/SearchResume')).SearchResume },
}
