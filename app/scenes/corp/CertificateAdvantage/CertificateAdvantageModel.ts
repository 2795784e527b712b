import { observable } from 'mobx'
import { error, nav, net } from '#/core/ServiceHub'

export interface CertificateParams {
  /** Opener: a company that is being founded, or the older form of an existing one. */
  mod?: 'create' | 'edit'
  /** The company's full name. */
  companyName?: string
  /** Existing photos. */
  certification?: readonly string[]
}

export class CertificateAdvantageModel {
  /** File id of the illustration. */
  @observable accessor image = ''
  private readonly params: CertificateParams

  constructor(params: CertificateParams) {
    this.params = params
  }

  open() {
    void this.init().catch(error.perform)
  }
  private async init() {
    const { content } = await net.get('/api/config/get', { condition: { type: 'certificateAdvantage' } })
    this.image = content?.image ?? ''
  }

  goCertificate = () => {
    const { mod, companyName, certification } = this.params
    void nav.go('certificate', { mod, companyName, certification })
  }
}
