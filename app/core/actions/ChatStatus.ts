import { delay } from 'es-toolkit/promise/delay'
import { observable } from 'mobx'
import { log } from '#/core/ServiceHub'
import { recordTopic, type Topic } from './openChat'

/** A press goes by what the page knew where the server takes longer than this. */
const TIMEOUT_MS = 2000

/** What the server says of the viewer of a page and whoever offers something there. */
interface Said {
  /** The viewer has not written about it yet. */
  isFirstChat: boolean
  /** The viewer's name for the other one. */
  remarkName: string
  /** All that the two have talked about: positions, or engineers. */
  chatPosition?: readonly string[]
  chatItTalents?: readonly string[]
}

/** How far two people have come, by which a page opens their chat: with a card of what it shows, or without. */
export class ChatStatus {
  @observable accessor isFirst = true
  private remark = ''
  private topics: readonly string[] = []
  private renewal: Promise<unknown> = Promise.resolve()

  take({ isFirstChat, remarkName, chatPosition, chatItTalents }: Said) {
    // The server knows of no card that is still on its way.
    this.isFirst = this.isFirst && isFirstChat
    this.remark = remarkName
    this.topics = chatPosition ?? chatItTalents ?? []
  }

  /** Whoever comes back to the page may have given the other one a name, or have written to them by another way. */
  renew(ask: () => Promise<Said>) {
    this.renewal = ask().then(said => this.take(said), log.error)
  }

  /** What a chat opens with. */
  async soFar() {
    await Promise.race([this.renewal, delay(TIMEOUT_MS)])
    const { isFirst, remark, topics } = this
    return { isFirst, remark, hasTopics: topics.length > 0 }
  }

  /** Notes that the two talk about this, too. */
  async begin(topic: Omit<Topic, 'known'>, path?: 'add' | 'update') {
    this.topics = await recordTopic({ ...topic, known: this.topics }, path)
    this.isFirst = false
  }
}
