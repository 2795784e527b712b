import { observable, observableRef } from 'mobx'
import { error, i, j, nav } from '#/core/ServiceHub'
import { deviceStore } from '#/core/storage/deviceStore'
import type { QuickPhrase } from '#/core/storage/records/chat'
import { appModel } from '#/core/store/AppModel'

/** Validates a stored entry, which may be damaged. */
const isPhrase = (entry?: Partial<QuickPhrase>) => typeof entry?.key === 'string' && typeof entry.value === 'string'

interface Options {
  list: 'phrases' | 'partnerPhrases'
  /** Default phrases. */
  first: readonly QuickPhrase[]
  /** Language of the editor. */
  editor?: 'common' | 'jpCommon'
}

/** The user's quick phrases, inserted into a message with one tap. */
export class Phrases {
  @observableRef accessor common: readonly QuickPhrase[] = []
  @observable private accessor options: Options

  constructor(options: Options) {
    this.options = options
  }

  /** Translates to the chat's language. */
  get say() {
    return this.options.editor === 'jpCommon' ? j : i
  }

  private get shelf() {
    const { list, first } = this.options
    return deviceStore[list](appModel.user._id ?? '', first)
  }

  load = async () => {
    this.common = await this.shelf.update(found => found.filter(isPhrase))
  }

  /** Based on the stored list, which another window may have changed. */
  private change = async (change: (phrases: readonly QuickPhrase[]) => QuickPhrase[]) => {
    this.common = await this.shelf.update(change)
  }

  onCommonAddPress = () => void nav.go('positionDescriptionItem', { mod: 'jpCommon', fromModel: this, commonText: '' })

  onCommonEditPress = ({ key, value }: QuickPhrase) =>
    void nav.go('positionDescriptionItem', {
      mod: this.options.editor ?? 'common',
      fromModel: this,
      commonText: value,
      commonKey: key,
    })

  onCommonAdd = (value: string) =>
    this.change(phrases => {
      const key = String(Number(phrases.at(-1)?.key ?? 0) + 1).padStart(4, '0')
      return [...phrases, { key, value }]
    })

  onCommonEdit = (key: string, value: string) =>
    this.change(phrases => phrases.map(phrase => (phrase.key === key ? { key, value } : phrase)))

  onCommonRemove = ({ key }: QuickPhrase) =>
    this.change(phrases => phrases.filter(phrase => phrase.key !== key)).catch(error.perform)
}
