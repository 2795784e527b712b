import type { CandidateDetail } from '#contract'
import { PersonV2Model } from '../PersonV2/PersonV2Model'
import type { PersonV3Params } from '../scenes'

/** Somebody whose resume the recruiter has got: the two may talk, and its file is there from the start. */
export class PersonV3Model extends PersonV2Model {
  /** The opener's file. */
  readonly isReceiveAttach: boolean

  constructor({ id, shortName, isReceiveAttach, receiveAttach = {} }: PersonV3Params) {
    super({ id, shortName, allowCommunicateMod: true })
    this.isReceiveAttach = isReceiveAttach === true && Object.keys(receiveAttach).length > 0
    if (!this.isReceiveAttach) return
    this.receiveAttach = receiveAttach
    this.attachType = '2'
  }

  protected override takeAttach(detail: CandidateDetail) {
    if (!this.isReceiveAttach || detail.receiveAttach?.isReceiveAttach === false) super.takeAttach(detail)
  }
}
