import { observable } from 'mobx'
import { Keyboard } from 'react-native'
import { SearchWords } from './SearchWords'

/** A search by a word: first the words used before, in their place what was found. */
export class WordSearch {
  readonly words = new SearchWords()
  @observable accessor showHistory = true
  /** What stands in the field, and what was last searched for. */
  @observable accessor text = ''
  @observable accessor searchName = ''
  /** Grows with each search: the same word can be asked for again. */
  @observable accessor searches = 0

  open = () => this.words.load()

  /** An emptied field leads back to the kept words. */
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
