import { observableRef } from 'mobx'
import { error, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

const MOST = 6
const newest = (words: readonly string[]) => [...new Set(words)].slice(0, MOST)

/** The last words that a person has searched for, the newest first. The server keeps one list for each person. */
export class SearchWords {
  @observableRef accessor items: readonly string[] = []
  /** Whether there is a record already; unknown until it has been read. */
  private isKept?: boolean

  private get own() {
    return { condition: { user: appModel.user._id } }
  }

  load = () => this.read().catch(error.perform)

  /** Puts a word in front; with `save` also where it is kept. */
  use = (word: string, save: boolean) => {
    this.items = newest([word, ...this.items])
    if (save) void this.save().catch(error.perform)
  }

  clear = () => {
    this.items = []
    void net.post('/api/history/update', { ...this.own, data: { keywords: [] } }).catch(error.perform)
  }

  private async read() {
    const { keywords } = await net.get('/api/history/get', this.own)
    this.isKept = !!keywords
    // What was searched for before the answer came stays in front.
    this.items = newest([...this.items, ...(keywords ?? [])])
  }

  private async save() {
    // Words that could not be read yet must not be written over.
    if (this.isKept === undefined) await this.read()
    const keywords = [...this.items]
    if (this.isKept) await net.put('/api/history/update', { ...this.own, data: { keywords } })
    else await net.post('/api/history/add', { data: { user: appModel.user._id, keywords } })
    this.isKept = true
  }
}
