import { observable } from 'mobx'
import { Keyboard } from 'react-native'
import { waitBriefly } from '#/core/utils/waitBriefly'
import { SearchWords } from './SearchWords'

/** Text search: shows recent words, then the results. */
export class WordSearch {
  readonly words = new SearchWords()
  @observable accessor showHistory = true
  /** Text in the field, and the last search. */
  @observable accessor text = ''
  @observable accessor searchName = ''
  /** Counts searches, as the same word can be searched again. */
  @observable accessor searches = 0

  /** People may type before their recent words are there. */
  open = () => waitBriefly(this.words.load())

  /** Clearing the field shows the recent words again. */
  onTextChange = (text: string) => {
    this.text = text
    if (text) return
    this.showHistory = true
    this.searchName = ''
  }

  onSearchPress = (text: string, save: boolean) => {
    Keyboard.dismiss()
    this.text = text
    this.searchName = text.trim()
    this.showHistory = false
    this.searches++
    if (this.searchName) this.words.use(this.searchName, save)
  }

  onClearHisPress = () => {
    this.showHistory = false
    this.words.clear()
  }
}
