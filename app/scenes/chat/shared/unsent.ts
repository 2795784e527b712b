import { observable, observableRef, runInAction } from 'mobx'
import type { ItCaseCard, JobCard, StoredEntry, StoredMessage, TalentCard } from '#/core/im/messages'
import { log, net } from '#/core/ServiceHub'
import { onDevice } from '#/core/storage/onDevice'
import { appModel } from '#/core/store/AppModel'
import { queue } from '#/core/tool/queue'

/** Something that has set out and may have arrived. */
interface Underway {
  /** The newest message of the conversation as it set out: what has arrived stands above it. */
  after?: string
}
interface LeavingText extends Underway {
  text: string
}
export interface WaitingCard extends Underway {
  card: JobCard | ItCaseCard | TalentCard
  isTalent?: boolean
  /** The id of the greeting that follows it. */
  greet?: string
  /** How often it did not go out. */
  failures?: number
}

/** What the device keeps of it. */
export interface Unfinished {
  /** All that is written, with the texts that were sent and have not gone out. */
  text?: string
  leaving?: LeavingText
  cards?: readonly WaitingCard[]
}

/** What came into a conversation, the newest first, since something set out. */
export const since = (list: readonly StoredEntry[], { after }: Underway) => {
  const at = list.findIndex(({ id }) => id === after)
  return list.slice(0, at < 0 ? 20 : at)
}

const together = (...texts: string[]) => texts.filter(Boolean).join('\n')
const without = (sent: string, text: string) =>
  text.startsWith(sent) ? text.slice(sent.length).replace(/^\n/, '') : text

/** Where texts are on their way, whether the chat is open or not, by the person and the peer. */
export const underway = new Map<string, Unsent>()

const keyOf = (to: string) => `${appModel.user._id}-${to}`

/**
 * What was written for a person and has not gone out. A text belongs to the conversation from the moment that it was
 * sent. All goes out by one way, so that its order holds.
 */
class Unsent {
  /** What stands in the field. */
  @observable accessor text = ''
  /** Sent and not gone out yet: the first one is on its way, the others wait for it. */
  @observableRef accessor sent: readonly StoredMessage[] = []
  private readonly queue = queue()
  private turns = 0

  private readonly key: string
  private readonly me = appModel.user._id ?? ''
  private readonly record
  private out?: LeavingText
  /** Nothing was heard of this text: it is the person's again, though it may have arrived. */
  private givenUp?: LeavingText
  private loading?: Promise<void>
  private isLoaded = false

  constructor(to: string) {
    this.key = keyOf(to)
    this.record = onDevice.unsent(this.me, to)
  }

  /** Whoever opens the conversation again meanwhile waits for the same turns: nothing goes out twice. */
  inTurn = async <Result>(work: () => Promise<Result>) => {
    underway.set(this.key, this)
    this.turns++
    try {
      return await this.queue(work)
    } finally {
      this.turns--
      this.mayRest()
    }
  }

  /** Takes up what was there when the chat or the app was closed. */
  load() {
    this.loading ??= this.record.read().then(({ text = '', leaving }) => {
      this.text = text + this.text
      this.givenUp = leaving
      this.isLoaded = true
    })
    return this.loading
  }

  /** Whoever has left the device leaves nothing more on it. */
  private async change(change: (kept: Unfinished) => Unfinished) {
    if (appModel.user._id === this.me) await this.record.update(kept => ({ ...kept, ...change(kept) }))
  }

  private async keep() {
    try {
      if (!this.isLoaded) await this.load()
      await this.change(() => ({
        text: together(...this.sent.map(({ text }) => text), this.text),
        leaving: this.out ?? this.givenUp,
      }))
    } catch (failure) {
      log.error(failure)
    }
  }

  readCards = async () => (await this.record.read()).cards ?? []
  changeCards = (change: (cards: readonly WaitingCard[]) => readonly WaitingCard[]) =>
    this.change(({ cards = [] }) => ({ cards: change(cards) }))

  write(text: string) {
    this.text = text
    void this.keep()
  }

  /** Takes what is written out of the field. */
  send(): StoredMessage {
    const { text, me: from } = this
    const sent: StoredMessage = { type: 'text', isWaiting: true, self: true, id: net.objectid(), from, text }
    this.givenUp = undefined
    runInAction(() => {
      this.sent = [...this.sent, sent]
      this.text = ''
    })
    void this.keep()
    return sent
  }

  /** Its turn has come. */
  leave({ text }: StoredMessage, after?: string) {
    this.out = { text, after }
    return this.keep()
  }

  /** It has gone out. */
  end(sent: StoredMessage) {
    this.out = undefined
    this.rest(this.sent.filter(other => other !== sent))
  }

  /** What was sent, and all that waited for it, is the person's again; whether it may have arrived all the same. */
  giveBack() {
    const hadLeft = this.out !== undefined
    this.givenUp = this.out ?? this.givenUp
    this.out = undefined
    runInAction(() => {
      this.text = together(...this.sent.map(({ text }) => text), this.text)
      this.rest([])
    })
    return hadLeft
  }

  /** Whether a text that was given up went out after all: nobody is to send it again. */
  hear(list: readonly StoredEntry[]) {
    const { givenUp } = this
    const isGivenUp = (entry: StoredEntry) => entry.type === 'text' && entry.self && entry.text === givenUp?.text
    if (!givenUp || !since(list, givenUp).some(isGivenUp)) return false
    this.givenUp = undefined
    this.write(without(givenUp.text, this.text))
    return true
  }

  private rest(sent: readonly StoredMessage[]) {
    this.sent = sent
    this.mayRest()
    void this.keep()
  }

  private mayRest() {
    if (!this.turns && !this.sent.length) underway.delete(this.key)
  }
}

export type { Unsent }

export const unsentTo = (to: string) => underway.get(keyOf(to)) ?? new Unsent(to)
