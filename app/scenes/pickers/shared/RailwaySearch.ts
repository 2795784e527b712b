import { observable } from 'mobx'
import { RailwayTables } from './RailwayTables'

/** For a model that offers lines or stations to find by name. */
export class RailwaySearch extends RailwayTables {
  /** What is chosen. */
  @observable accessor code = ''
  /** What is searched for; what is typed changes nothing before. */
  @observable accessor keyword = ''
  private keywordInput = ''

  onTextChange = (text: string) => {
    this.keywordInput = text
  }
  onSearch = () => {
    this.keyword = this.keywordInput
  }
}
