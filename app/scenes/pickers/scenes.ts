import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface PickerScenes {
  city: PendingScene
  chooseCity: PendingScene
  chooseCityMulti: PendingScene
  industry: PendingScene
  industryV2: PendingScene
  industryV3: PendingScene
  position: PendingScene
  tag: PendingScene
  tagV2: PendingScene
  addTag: PendingScene
  line: PendingScene
  station: PendingScene
  areaAndTram: PendingScene
  country: PendingScene
  itCaseFilterCondition: PendingScene
}

export const pickerScenes: SceneTable<PickerScenes> = {
  city: {},
  chooseCity: {},
  chooseCityMulti: {},
  industry: {},
  industryV2: {},
  industryV3: {},
  position: { first: 'position' },
  tag: {},
  tagV2: {},
  addTag: {},
  line: {},
  station: {},
  areaAndTram: { first: 'areaAndTram' },
  country: {},
  itCaseFilterCondition: {},
}
