import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface JobHuntScenes {
  filter: PendingScene
  location: PendingScene
  arbeitFilter: PendingScene
  employeeFilter: PendingScene
  itCaseFilter: PendingScene
  personJobHunt: PendingScene
  searchResume: PendingScene
}

export const jobHuntScenes: SceneTable<JobHuntScenes> = {
  filter: {},
  location: {},
  arbeitFilter: {},
  employeeFilter: {},
  itCaseFilter: {},
  personJobHunt: {},
  searchResume: {},
}
