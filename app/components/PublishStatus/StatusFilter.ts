import { observable } from 'mobx'
import { PublishStatusFilter, type StatusChoice } from './publishStatus'

/** Filters a list by status; `StatusDropDown` shows the options. */
export class StatusFilter {
  @observable accessor choice: StatusChoice = PublishStatusFilter[0]
  /** True while the dropdown is open. */
  @observable accessor isPress = false

  get isLimited() {
    return this.choice.key !== 'all'
  }
  /** Condition for the list. */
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
  /** Android's back button closes the dropdown first. */
  back = () => {
    const { isPress } = this
    this.isPress = false
    return isPress
  }
}
