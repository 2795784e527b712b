import type { Scene, SceneTable } from '#/core/router/scene'
import type { AnyPosition, ItCasePosition, PublishStatus } from '#contract'
import type { AbbreviationParams } from './Abbreviation/AbbreviationModel'
import type { CompanyNameParams } from './CompanyName/CompanyNameModel'
import type { CardWithCompany } from './CompanyNameV2/CompanyNameV2Model'
import type { CreateCompanyDownParams } from './CreateCompanyDown/CreateCompanyDownModel'
import type { HireTypeParams, ITHireTypeParams } from './HireTypes/HireTypesModel'
import type { ITCaseItemParams } from './ITCaseItem/ITCaseItemModel'
import type { ITCaseOthersParams } from './ITCaseOthers/ITCaseOthersModel'
import type { ITCasePriceParams } from './ITCasePrice/ITCasePriceModel'
import type { JoinOrBlockParams } from './JoinCompany/JoinCompanyModel'
import type { JoinCompanyParams } from './JoinCompanyV2/JoinCompanyV2Model'
import type { DetailLine, MultiDetailsParams } from './MultiDetails/MultiDetailsModel'
import type { Description, DescriptionParams } from './PositionDescription/PositionDescriptionModel'
import type { TextItemParams } from './PositionDescriptionItem/textItems'
import type { CaseDraft } from './PublishITCase/draft'
import type { PublishITCaseParams } from './PublishITCase/PublishITCaseModel'
import type { PublishParams } from './PublishPosition/PublishPositionModel'
import type { CompanyTaker } from './shared/createCompany'
import type { WorkPlaceAnswer, WorkPlaceParams } from './WorkPlace/WorkPlaceModel'

/** An edited position: the sent fields, and its tags by name. */
export interface EditedPosition {
  data: Partial<AnyPosition>
  skills: string[]
  holidays: string[]
  welfares: string[]
}

/** Forms for positions, IT cases and companies. */
export interface PublishScenes {
  corp: Scene
  companyName: Scene<CompanyNameParams>
  companyNameV2: Scene<{ cardModel: CardWithCompany; companyName?: string }>
  createCompany: Scene<{ cardModel: CompanyTaker }>
  /** Unused: companies are created by `createCompany`. */
  createCompanyDown: Scene<CreateCompanyDownParams>
  joinCompany: Scene<JoinOrBlockParams>
  joinCompanyV2: Scene<JoinCompanyParams>
  abbreviation: Scene<AbbreviationParams>
  publishDetail: Scene<PublishParams, EditedPosition | undefined>
  positionDescription: Scene<DescriptionParams, Description>
  workPlace: Scene<WorkPlaceParams, WorkPlaceAnswer>
  publishArbeit: Scene<PublishParams, EditedPosition | undefined>
  /** Resolves with the status of the saved case. */
  publishITCase: Scene<PublishITCaseParams, { status: PublishStatus }>
  itCaseOthers: Scene<ITCaseOthersParams, CaseDraft>
  casePersons: Scene<{ person?: Partial<ItCasePosition['person']> }, ItCasePosition['person']>
  /** Resolves with the trimmed text. */
  itCaseItem: Scene<ITCaseItemParams, string>
  itCasePrice: Scene<ITCasePriceParams, Pick<ItCasePosition, 'salary' | 'discussion'>>
  /** Passes the text to the opener's model. */
  positionDescriptionItem: Scene<TextItemParams>
  positionDescriptionHireType: Scene<HireTypeParams, { hireType: string[] }>
  iTCaseOthersHireType: Scene<ITHireTypeParams, { hireType: string[] }>
  workEngineering: Scene<{ selected?: readonly string[] }, string[]>
  positionName: Scene<{ positionName: string }, { positionName: string }>
  /** Resolves with the lines that are not empty. */
  multiDetails: Scene<MultiDetailsParams, DetailLine[]>
}

export const publishScenes: SceneTable<PublishScenes> = {
  corp: { load: async () => (await import('./Corp/Corp')).Corp, first: 'corp' },
  companyName: { load: async () => (await import('./CompanyName/CompanyName')).CompanyName },
  companyNameV2: { load: async () => (await import('./CompanyNameV2/CompanyNameV2')).CompanyNameV2 },
  createCompany: { load: async () => (await import('./CreateCompany/CreateCompany')).CreateCompany },
  createCompanyDown: { load: async () => (await import('./CreateCompanyDown/CreateCompanyDown')).CreateCompanyDown },
  joinCompany: { load: async () => (await import('./JoinCompany/JoinCompany')).JoinCompany },
  joinCompanyV2: { load: async () => (await import('./JoinCompanyV2/JoinCompanyV2')).JoinCompanyV2 },
  abbreviation: { load: async () => (await import('./Abbreviation/Abbreviation')).Abbreviation },
  publishDetail: { load: async () => (await import('./PublishPosition/PublishPosition')).PublishDetail },
  positionDescription: {
    load: async () => (await import('./PositionDescription/PositionDescription')).PositionDescription,
  },
  workPlace: { load: async () => (await import('./WorkPlace/WorkPlace')).WorkPlace },
  publishArbeit: { load: async () => (await import('./PublishPosition/PublishPosition')).PublishArbeit },
  publishITCase: { language: 'ja', load: async () => (await import('./PublishITCase/PublishITCase')).PublishITCase },
  itCaseOthers: { language: 'ja', load: async () => (await import('./ITCaseOthers/ITCaseOthers')).ITCaseOthers },
  casePersons: { language: 'ja', load: async () => (await import('./CasePersons/CasePersons')).CasePersons },
  itCaseItem: { language: 'ja', load: async () => (await import('./ITCaseItem/ITCaseItem')).ITCaseItem },
  itCasePrice: { language: 'ja', load: async () => (await import('./ITCasePrice/ITCasePrice')).ITCasePrice },
  positionDescriptionItem: {
    load: async () => (await import('./PositionDescriptionItem/PositionDescriptionItem')).PositionDescriptionItem,
  },
  positionDescriptionHireType: {
    load: async () => (await import('./HireTypes/HireTypes')).PositionDescriptionHireType,
  },
  iTCaseOthersHireType: {
    language: 'ja',
    load: async () => (await import('./HireTypes/HireTypes')).ITCaseOthersHireType,
  },
  workEngineering: {
    language: 'ja',
    load: async () => (await import('./WorkEngineering/WorkEngineering')).WorkEngineering,
  },
  positionName: { load: async () => (await import('./PositionName/PositionName')).PositionName },
  multiDetails: { language: 'ja', load: async () => (await import('./MultiDetails/MultiDetails')).MultiDetails },
}
