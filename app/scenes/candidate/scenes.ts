import type { Scene, SceneTable } from '#/core/router/scene'
import type { ReceiveAttachRecord } from '#contract'

interface CandidateParams {
  /** The seeker's. */
  id: string
  /** How the opener calls them. */
  shortName?: string
  /** Opened from their chat. */
  hideChatBtn?: boolean
}

export interface PersonV2Params extends CandidateParams {
  /** What the opener's list is about. */
  kind?: 'employee' | 'arbeit' | ''
  /** The position category by which the opener's list is narrowed. */
  selectPosition?: string
  /** The two know each other already. */
  allowCommunicateMod?: boolean
  isShowPhoneNumber?: boolean
}

export interface PersonV3Params extends CandidateParams {
  /** The opener has got this resume. */
  isReceiveAttach?: boolean
  receiveAttach?: Partial<ReceiveAttachRecord>
}

export interface PersonParams extends CandidateParams {
  kind?: string
  allowCommunicateMod?: boolean
  /** The position category whose wish stands first. */
  active?: string
}

export type ITCasePersonParams = CandidateParams

/** A seeker or an engineer, as recruiters see them. */
export interface CandidateScenes {
  corpPerson: Scene<PersonParams>
  corpPersonV2: Scene<PersonV2Params>
  corpPersonV3: Scene<PersonV3Params>
  itCasePerson: Scene<ITCasePersonParams>
}

export const candidateScenes: SceneTable<CandidateScenes> = {
  corpPerson: { load: async () => (await import('./Person/Person')).Person },
  corpPersonV2: { load: async () => (await import('./PersonV2/PersonV2')).PersonV2 },
  corpPersonV3: { load: async () => (await import('./PersonV3/PersonV3')).PersonV3 },
  itCasePerson: { language: 'ja', load: async () => (await import('./ITCasePerson/ITCasePerson')).ITCasePerson },
}
