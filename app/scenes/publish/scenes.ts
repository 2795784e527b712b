import type { PendingScene, Scene, SceneTable } from '#/core/router/scene'
import type { AnyPosition } from '#contract'

interface PositionEditor {
  /** The position to edit; a new one without it. */
  id?: string
  mod?: 'bemployee' | 'bPositionList'
  [param: string]: unknown
}

/** An edited position: the fields that were sent, and its tags by name. */
export interface EditedPosition {
  data: Partial<AnyPosition>
  skills: string[]
  holidays: string[]
  welfares: string[]
}

export interface PublishScenes {
  corp: PendingScene
  companyName: PendingScene
  companyNameV2: PendingScene
  createCompany: PendingScene
  createCompanyDown: PendingScene
  joinCompany: PendingScene
  joinCompanyV2: PendingScene
  abbreviation: PendingScene
  publishDetail: Scene<PositionEditor, EditedPosition>
  positionDescription: PendingScene
  workPlace: PendingScene
  publishArbeit: Scene<PositionEditor, EditedPosition>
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
