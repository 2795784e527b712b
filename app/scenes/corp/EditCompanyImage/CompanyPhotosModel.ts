import { observable } from 'mobx'
import { PhotoList } from '#/components/PhotoGrid/PhotoList'
import { i, nav, toast } from '#/core/ServiceHub'
import { oneAtATime } from '#/core/tool'
import { CompanyScreen } from '../shared/CompanyScreen'
import { type Company, ownCompany } from '../shared/OwnCompany'
import { mergedPhotos } from './mergedPhotos'

/** Photos of the own company: they are changed here, and saved all at once. */
export abstract class CompanyPhotosModel extends CompanyScreen {
  protected abstract readonly field: 'images' | 'certification'
  abstract readonly photos: PhotoList
  @observable accessor isLocked = false
  private readonly once = oneAtATime()
  private opened: readonly string[] = []

  override open() {
    if (ownCompany.record) this.came(ownCompany.record)
    super.open()
  }

  protected override came(company: Company) {
    this.opened = (company[this.field] ?? []).filter(Boolean)
    this.photos.set(this.opened)
    this.isLocked = this.locks(company)
  }
  protected locks(_company: Company) {
    return false
  }

  onPressSureButton = () =>
    this.once(async () => {
      await ownCompany.load(true)
      const { field, opened, photos } = this
      const company = ownCompany.record ?? {}
      if (this.locks(company)) {
        this.came(company)
        return toast.show(i('认证资料已由同事提交，无需重复提交'))
      }
      const merged = mergedPhotos(opened, photos.ids, company[field] ?? [], photos.limit)
      await ownCompany.change({ [field]: merged.photos })
      if (merged.isCut) toast.confirm(i('提示'), i(`不能超过${photos.limit}张`), [i('确定')])
      nav.of(this).cancel()
    })
}

export class EditCompanyImageModel extends CompanyPhotosModel {
  protected readonly field = 'images'
  readonly photos = new PhotoList(20)
}

export class EditCompanyCertificateModel extends CompanyPhotosModel {
  protected readonly field = 'certification'
  readonly photos = new PhotoList(5)

  /** Certified, or under review. */
  protected override locks({ status, certification }: Company) {
    return status === '1' || (status === '0' && !!certification?.length)
  }
}
