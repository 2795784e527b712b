import type { PendingScene, Scene, SceneTable } from '#/core/router/scene'
import type { AnyPosition } from '#contract'
import type { CardWithCompany } from './CompanyNameV2/CompanyNameV2Model'
import type { ITCaseItemParams } from './ITCaseItem/ITCaseItemModel'
import type { JoinCompanyParams } from './JoinCompanyV2/JoinCompanyV2Model'
import type { TextItemParams } from './PositionDescriptionItem/textItems'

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
  companyNameV2: Scene<{ cardModel: CardWithCompany; companyName?: string }>
  createCompany: PendingScene
  createCompanyDown: PendingScene
  joinCompany: PendingScene
  joinCompanyV2: Scene<JoinCompanyParams>
  abbreviation: PendingScene
  publishDetail: Scene<PositionEditor, EditedPosition>
  positionDescription: PendingScene
  workPlace: PendingScene
  publishArbeit: Scene<PositionEditor, EditedPosition>
  publishITCase: PendingScene
  itCaseOthers: PendingScene
  casePersons: PendingScene
  /** Answers the text without blanks around it. */
  itCaseItem: Scene<ITCaseItemParams, string>
  itCasePrice: PendingScene
  positionDescriptionItem: Scene<TextItemParams>
  positionDescriptionHireType: PendingScene
  iTCaseOthersHireType: PendingScene
  workEngineering: PendingScene
  positionName: PendingScene
  multiDetails: PendingScene
}

export const publishScenes: SceneTable<PublishScenes> = {
  corp: { first: 'corp' },
  companyName: {},
  companyNameV2: { load: async () => (await import('./CompanyNameV2/CompanyNameV2')).CompanyNameV2 },
  createCompany: {},
  createCompanyDown: {},
  joinCompany: {},
  joinCompanyV2: { load: async () => (await import('./JoinCompanyV2/JoinCompanyV2')).JoinCompanyV2 },
  abbreviation: {},
  publishDetail: {},
  positionDescription: {},
  workPlace: {},
  publishArbeit: {},
  publishITCase: {},
  itCaseOthers: {},
  casePersons: {},
  itCaseItem: { load: async () => (await import('./ITCaseItem/ITCaseItem')).ITCaseItem },
  itCasePrice: {},
  positionDescriptionItem: {
    load: async () => (await import('./PositionDescriptionItem/PositionDescriptionItem')).PositionDescriptionItem,
  },
  positionDescriptionHireType: {},
  iTCaseOthersHireType: {},
  workEngineering: {},
  positionName: {},
  multiDetails: {},
}
