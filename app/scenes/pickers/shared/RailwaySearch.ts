import { observable } from 'mobx'
import { RailwayTables } from './RailwayTables'

/** Base model for a search among lines or stations. */
export class RailwaySearch extends RailwayTables {
  /** Code of the selected one. */
  @observable accessor code = ''
  /** Search text; typing alone does not search. */
  @observable accessor keyword = ''
  private keywordInput = ''

  onTextChange = (text: string) => {
    this.keywordInput = text
  }
  onSearch = () => {
    this.keyword = this.keywordInput
  }
}
