import { observable } from 'mobx'
import { PublishStatusFilter, type StatusChoice } from './publishStatus'

/** Narrows a list to what has become of its records; `StatusDropDown` offers the choice. */
export class StatusFilter {
  @observable accessor choice: StatusChoice = PublishStatusFilter[0]
  /** The statuses are being offered. */
  @observable accessor isPress = false

  get isLimited() {
    return this.choice.key !== 'all'
  }
  /** As the condition of a list has it. */
  get condition() {
    const { key } = this.choice
    return key === 'all' ? {} : { status: key }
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
  /** The phone's back key closes the choices first. */
  back = () => {
    const { isPress } = this
    this.isPress = false
    return isPress
  }
}
