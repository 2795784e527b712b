import { LoadState } from '#/components/DetailFrame/LoadState'
import { error } from '#/core/ServiceHub'
import { type Company, ownCompany } from './OwnCompany'

/** The model of a screen that cannot do without the own company. */
export class CompanyScreen {
  readonly arrival = new LoadState()

  open() {
    if (!ownCompany.record) void this.load()
  }

  load = () =>
    this.arrival.of(async () => {
      await ownCompany.load(true)
      if (!ownCompany.record) throw new error(400, '该公司不存在')
      this.came(ownCompany.record)
    })

  protected came(_company: Company) {}
}
