import { observableRef } from 'mobx'
import { i, nav, toast } from '#/core/ServiceHub'
import { guardUnsavedChanges } from '#/core/tool'
import type { ItCasePosition } from '#contract'

type Counts = ItCasePosition['person']
export type Role = keyof Counts

const most = 99

export class CasePersonsModel {
  @observableRef accessor person: Counts
  readonly exit

  constructor({ person }: { person?: Partial<Counts> }) {
    const { pg = 0, se = 0, bse = 0, leader = 0 } = person ?? {}
    this.person = { pg, se, bse, leader }
    this.exit = guardUnsavedChanges(() => this.person, 'japanese')
  }

  get totalNum() {
    const { pg, se, bse, leader } = this.person
    return pg + se + bse + leader
  }

  onReduceCountPress = (role: Role) => this.change(role, -1)
  onAddCountPress = (role: Role) => this.change(role, 1)
  private change(role: Role, by: number) {
    this.person = { ...this.person, [role]: Math.min(Math.max(this.person[role] + by, 0), most) }
  }

  onSavePress = () => (this.totalNum ? nav.ok(this.person) : toast.show(i('募集人数を指定してください')))
}
