import type { Scene, SceneTable } from '#/core/router/scene'
import type { CertificateParams } from './CertificateAdvantage/CertificateAdvantageModel'
import type { MarkedPersonParams } from './MarkedPerson/MarkedPersonModel'
import type { PositionListParams } from './PositionList/PositionListModel'

/** The recruiter's own tab: company, members, offers and candidates. */
export interface CorpScenes {
  corpItTalentShareSetting: Scene
  corpItCaseShareSetting: Scene
  corpProfile: Scene
  /** Older form of the company, on one page. */
  editCompany: Scene
  editCompanyV2: Scene
  editCompanyBasicInfo: Scene
  editCompanyImage: Scene
  editCompanyCertificate: Scene
  /** Explains the certification; resolves with the photos of the papers. */
  certificateAdvantage: Scene<CertificateParams, { certification: string[] }>
  /** Resolves for the scene before it. */
  certificate: Scene<CertificateParams>
  positionList: Scene<PositionListParams>
  memberList: Scene
  receiveAttach: Scene
  receiveAttachV2: Scene
  corpSetting: Scene
  markedPerson: Scene<MarkedPersonParams>
  customerService: Scene
}

export const corpScenes: SceneTable<CorpScenes> = {
  corpItTalentShareSetting: {
    load: async () => (await import('../person/ShareSetting/ShareSetting')).ItTalentShareSetting,
  },
  corpItCaseShareSetting: {
    load: async () => (await import('../person/ShareSetting/ShareSetting')).ItCaseShareSetting,
  },
  corpProfile: { load: async () => (await import('./CorpProfile/CorpProfile')).CorpProfile },
  editCompany: { load: async () => (await import('./EditCompany/EditCompany')).EditCompany },
  editCompanyV2: { load: async () => (await import('./EditCompanyV2/EditCompanyV2')).EditCompanyV2 },
  editCompanyBasicInfo: {
    load: async () => (await import('./EditCompanyBasicInfo/EditCompanyBasicInfo')).EditCompanyBasicInfo,
  },
  editCompanyImage: { load: async () => (await import('./EditCompanyImage/EditCompanyImage')).EditCompanyImage },
  editCompanyCertificate: {
    load: async () => (await import('./EditCompanyImage/EditCompanyImage')).EditCompanyCertificate,
  },
  certificateAdvantage: {
    load: async () => (await import('./CertificateAdvantage/CertificateAdvantage')).CertificateAdvantage,
  },
  certificate: { load: async () => (await import('./Certificate/Certificate')).Certificate },
  positionList: { load: async () => (await import('./PositionList/PositionList')).PositionList },
  memberList: { load: async () => (await import('./MemberList/MemberList')).MemberList },
  receiveAttach: { load: async () => (await import('./ReceiveAttach/ReceiveAttach')).ReceiveAttach },
  receiveAttachV2: { load: async () => (await import('./ReceiveAttachV2/ReceiveAttachV2')).ReceiveAttachV2 },
  corpSetting: { load: async () => (await import('../person/PersonSetting/CorpSetting')).CorpSetting },
  markedPerson: { load: async () => (await import('./MarkedPerson/MarkedPerson')).MarkedPerson },
  customerService: { load: async () => (await import('./CustomerService/CustomerService')).CustomerService },
}
