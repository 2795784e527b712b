import type { Scene, SceneTable } from '#/core/router/scene'
import { railways } from '#/data/railways'
import type { ArbeitFilterValues } from './ArbeitFilter/ArbeitFilterModel'
import type { EmployeeFilterAnswer, EmployeeFilterParams } from './EmployeeFilter/EmployeeFilterModel'
import type { CompanyLimitsTaker } from './Filter/FilterModel'
import type { ITCaseFilterParams } from './ITCaseFilter/ITCaseFilterModel'
import type { JobHuntKind, JobHuntParams } from './JobHunt/JobHuntModel'

/** The tab in which seekers look for work, with its filters and its search. */
export interface JobHuntScenes {
  /** Narrows a list of companies, whose model takes the choice itself. */
  filter: Scene<{ fromModel: CompanyLimitsTaker }>
  location: Scene<{ arbeitModel?: { initChanel(): unknown } }>
  arbeitFilter: Scene<Partial<ArbeitFilterValues>, ArbeitFilterValues>
  employeeFilter: Scene<EmployeeFilterParams, EmployeeFilterAnswer>
  /** Answers the condition that it was given, with what was changed of it. */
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
      // Its rows name stations. Whoever needs the tables hears of a failure.
      railways().catch(() => {})
      return (await import('./JobHunt/JobHunt')).JobHunt
    },
  },
  searchResume: { load: async () => (await import('./SearchResume/SearchResume')).SearchResume },
}
