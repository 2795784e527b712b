import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface PublishScenes {
  corp: PendingScene
  companyName: PendingScene
  companyNameV2: PendingScene
  createCompany: PendingScene
  createCompanyDown: PendingScene
  joinCompany: PendingScene
  joinCompanyV2: PendingScene
  abbreviation: PendingScene
  publishDetail: PendingScene
  positionDescription: PendingScene
  workPlace: PendingScene
  publishArbeit: PendingScene
  publishITCase: PendingScene
  itCaseOthers: PendingScene
  casePersons: PendingScene
  itCaseItem: PendingScene
  itCasePrice: PendingScene
  positionDescriptionItem: PendingScene
  positionDescriptionHireType: PendingScene
  iTCaseOthersHireType: PendingScene
  workEngineering: PendingScene
  positionName: PendingScene
  multiDetails: PendingScene
}

export const publishScenes: SceneTable<PublishScenes> = {
  corp: { first: 'corp' },
  companyName: {},
  companyNameV2: {},
  createCompany: {},
  createCompanyDown: {},
  joinCompany: {},
  joinCompanyV2: {},
  abbreviation: {},
  publishDetail: {},
  positionDescription: {},
  workPlace: {},
  publishArbeit: {},
  publishITCase: {},
  itCaseOthers: {},
  casePersons: {},
  itCaseItem: {},
  itCasePrice: {},
  positionDescriptionItem: {},
  positionDescriptionHireType: {},
  iTCaseOthersHireType: {},
  workEngineering: {},
  positionName: {},
  multiDetails: {},
}
