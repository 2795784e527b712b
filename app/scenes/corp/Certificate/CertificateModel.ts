import { PhotoList } from '#/components/PhotoGrid/PhotoList'
import { error, i, nav, toast } from '#/core/ServiceHub'
import type { CertificateParams } from '../CertificateAdvantage/CertificateAdvantageModel'
import { ownCompany } from '../shared/OwnCompany'

/** What a company proves itself with, for the form from which the person came. */
export class CertificateModel {
  readonly photos: PhotoList
  private readonly params: CertificateParams

  constructor(params: CertificateParams) {
    this.params = params
    this.photos = new PhotoList(5, params.certification)
  }

  open = async () => {
    if (this.params.mod === 'edit') await this.init()
  }
  /** Names repeat: only the own company's papers are taken up, and only while there are no others. */
  private async init() {
    try {
      await ownCompany.load(true)
      const { name, certification = [] } = ownCompany.record ?? {}
      if (name === this.params.companyName && !this.photos.ids.length) this.photos.set(certification)
    } catch (failure) {
      await error.perform(failure)
    }
  }

  onSavePress = () => {
    const certification = [...this.photos.ids]
    if (!certification.length) return toast.show(i('请上传企业认证'))
    // The page that led here closes as well.
    nav.ok({ certification }, 2)
  }
}
