import { im, log } from '#/core/ServiceHub'
import type { WaitingCard } from '#/core/storage/records/chat'
import type { JobCard } from '#/core/storage/records/messages'
import { newestOf, type Sending, withTimeout } from './sending'
import { since, type unsentTo } from './unsent'

/** Maximum attempts: a card that always fails must not block texts. */
const MAX_TRIES = 3

export type FreshCard = Omit<WaitingCard, 'after'>

const without = (cards: readonly WaitingCard[], id: string) => cards.filter(({ card }) => card._id !== id)

/** Cards to send before the next message. A failed one is retried with it. */
export class WaitingCards {
  private readonly to: string
  private readonly kept: ReturnType<typeof unsentTo>

  constructor(to: string, kept: ReturnType<typeof unsentTo>) {
    this.to = to
    this.kept = kept
  }

  private async read() {
    return (await this.kept.read()).cards ?? []
  }
  private change(change: (cards: readonly WaitingCard[]) => readonly WaitingCard[]) {
    return this.kept.change(({ cards = [] }) => ({ cards: change(cards) }))
  }

  /** Sends all cards, a new one last; resolves with true if the next message may follow. */
  async send(chat: Sending, prepare?: () => FreshCard | Promise<FreshCard>) {
    const fresh = prepare && (await withTimeout(async () => prepare()))
    // One of them may have arrived without a confirmation.
    if ((await this.read()).length) await chat.syncHistory()
    if (fresh) {
      const after = await newestOf(this.to)
      await this.change(cards => [...without(cards, fresh.card._id), { ...fresh, after }])
    }
    for (const waiting of await this.read()) {
      const { _id: id } = waiting.card
      if ((await this.hasArrived(waiting)) || (await chat.deliver(() => this.sendOne(waiting)))) {
        await this.change(cards => without(cards, id))
        if (chat.to === this.to) await Promise.resolve(chat.onCardSent(waiting)).catch(log.error)
        continue
      }
      const failures = (waiting.failures ?? 0) + 1
      await this.change(cards => cards.map(other => (other.card._id === id ? { ...other, failures } : other)))
      if (failures < MAX_TRIES) return false
    }
    return true
  }

  private async hasArrived(waiting: WaitingCard) {
    const later = since(await im.getNewestMessages(this.to), waiting)
    return later.some(entry => '_id' in entry && entry.self && entry._id === waiting.card._id)
  }

  private sendOne({ card, isTalent }: WaitingCard) {
    return isTalent ? im.sendTalentCard(this.to, card) : im.sendCard(this.to, card as JobCard)
  }
}
