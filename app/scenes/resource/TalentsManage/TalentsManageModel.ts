import { observable } from 'mobx'
import { partnerTalent } from '#/components/PartnerTalents/partnerTalent'
import { PublishStatusFilter, type StatusChoice } from '#/components/PublishStatus/publishStatus'
import { emitter, itcase, nav, net } from '#/core/ServiceHub'
import { listModel } from '#/core/screen/ListModel'
import { SearchOrder } from '#/core/screen/SearchOrder'
import { appModel } from '#/core/store/AppModel'

/** The engineers whom the recruiter offers to other companies. */
export class TalentsManageModel extends SearchOrder<'id' | 'startWorkMonth'> {
  @observable accessor choice: StatusChoice = PublishStatusFilter[0]
  /** The statuses are being offered. */
  @observable accessor isPress = false

  constructor() {
    super({ id: 'asc' })
  }

  // What has changed shows where it stands.
  events = { reloadTalentManage: () => void this.list.renew() }

  readonly list = listModel({
    limit: 18,
    observable: () => [this.name, this.sort, this.choice.key],
    fetch: ({ skip, limit }) => {
      const { name: keyword, sort, choice } = this
      const condition = {
        boss: appModel.user._id,
        ...(keyword && { keyword }),
        ...(choice.key !== 'all' && { status: choice.key }),
      }
      return net.get('/api/itTalent/list', { condition, skip, limit, sort }, false)
    },
    row: async item => {
      const status = itcase.getPositionStatus(item.status, item.invalidTime)
      return { ...(await partnerTalent(item)), owner: undefined, idNumber: item.id, status }
    },
  })

  /** An emptied field ends the search at once. */
  onChangeText = (text: string) => {
    this.updateCondition(text)
    if (!text && this.name) this.name = ''
  }

  onFilterConditionPress = () => {
    this.isPress = !this.isPress
  }
  onHideFilterMaskPress = () => {
    this.isPress = false
  }
  onChangeSearchPress = (choice: StatusChoice) => {
    this.choice = choice
    this.isPress = false
  }

  onPublishPerson = async () => {
    await nav.go('publishTalent', {})
    emitter.emit('reloadTalentManage')
  }
  onToDetailPress = (id: string) => void nav.go('talentsState', { id })
}
