import { PersonV2Model } from '../PersonV2/PersonV2Model'
import type { PersonV3Params } from '../scenes'
import type { Candidate } from '../shared/CandidateModel'

/** A seeker whose resume the recruiter has received: they may chat, and the file is available at once. */
export class PersonV3Model extends PersonV2Model {
  /** True if the opener has received the file. */
  readonly isReceiveAttach: boolean

  constructor({ id, shortName, isReceiveAttach, receiveAttach = {} }: PersonV3Params) {
    super({ id, shortName, allowCommunicateMod: true })
    this.isReceiveAttach = isReceiveAttach === true && Object.keys(receiveAttach).length > 0
    if (!this.isReceiveAttach) return
    this.receiveAttach = receiveAttach
    this.attachType = '2'
  }

  protected override takeAttach(detail: Candidate) {
    if (!this.isReceiveAttach || detail.receiveAttach.isReceiveAttach === false) super.takeAttach(detail)
  }
}
