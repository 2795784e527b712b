import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface RecruitScenes {
  employeeFilterV2: PendingScene
  itCaseFilterV2: PendingScene
  corpRecruit: PendingScene
  itCaseKeyword: PendingScene
  itCaseSearchCondition: PendingScene
  itCaseSearchPersonList: PendingScene
  keyword: PendingScene
  searchPersonList: PendingScene
  searchCondition: PendingScene
  filterArbeit: PendingScene
  searchFilter: PendingScene
}

export const recruitScenes: SceneTable<RecruitScenes> = {
  employeeFilterV2: {},
  itCaseFilterV2: {},
  corpRecruit: {},
  itCaseKeyword: {},
  itCaseSearchCondition: {},
  itCaseSearchPersonList: {},
  keyword: {},
  searchPersonList: {},
  searchCondition: {},
  filterArbeit: {},
  searchFilter: {},
}
