import { delay } from 'es-toolkit/promise/delay'
import { withTimeout } from 'es-toolkit/promise/withTimeout'
import { observable, observableRef } from 'mobx'
import { refusalOf } from '#/core/error/refusalOf'
import type { JobCard, StoredEntry, StoredLists, StoredMessage } from '#/core/im/messages'
import { error, helper, im, log, net, toast } from '#/core/ServiceHub'
import { pressedOnce, withoutLast } from '#/core/tool'
import type { ImageRecord } from '#/platform/picker'
import { since, type Unsent, unsentTo, type WaitingCard } from './unsent'

export type Panel = 'phrases' | 'emoji' | 'more'

/** The chats on the stack, the shown one last. */
const chats: ChatBase[] = []

const hear = (lists: StoredLists) => {
  for (const chat of chats) chat.take(chat.to, lists[chat.to])
  return chats.at(-1)?.markRead()
}

const leave = (chat: ChatBase) => {
  const at = chats.indexOf(chat)
  if (at >= 0) chats.splice(at, 1)
  if (chats.length) return
  im.onMessage = () => {}
  im.onConnect = () => {}
}

const open = (chat: ChatBase) => {
  leave(chat)
  chats.push(chat)
  im.onMessage = hear
  im.onConnect = () => {
    for (const open of chats) open.catchUp()
  }
}

const newestOf = async (peer: string) => (await im.getNewestMessages(peer)).find(({ type }) => type !== 'time')?.id

/** What has to be asked before a text leaves is not waited for longer. */
export const PATIENCE = 15_000
/** A card that has failed so often may be one that nobody takes: it keeps nobody from writing. */
const TRIES = 3

type FreshCard = Omit<WaitingCard, 'after'>

/** The other person, as whoever opened the chat knows them. */
interface Peer {
  _id: string
  name?: string
  remark?: string
  avatar?: string
}

/** Steps of an opening that do not wait for one another: one that fails keeps none of the others back. */
export const allOf = (steps: readonly unknown[]) =>
  Promise.all(steps.map(step => Promise.resolve(step).catch(log.error)))

/**
 * What every chat does: it shows what the device holds of a conversation and keeps it current, marks it as read, and
 * sends texts and pictures. What goes before a text and what opens a chat is each chat's own.
 */
export abstract class ChatBase {
  /** The other person's id. */
  to = ''
  @observable accessor name = ''
  @observable accessor remark = ''
  @observable accessor avatar = ''
  /** Shown where something did not go out. */
  protected notSent = '发送消息失败，请返回其他页面，重新进入当前页面再次发送'
  /** Whether the next press sends again what has failed. */
  protected mayTryAgain = false
  /** A text has failed. */
  private isStuck = false
  @observable accessor panel: Panel | undefined
  /** The picture that is shown at full size. */
  @observable accessor openedImage = ''

  /** The conversation as the device keeps it, the newest entry first. */
  @observableRef accessor items: readonly StoredEntry[] = []
  @observableRef private accessor unsent = unsentTo('')
  /** The messaging service has not answered yet what it remembers. */
  @observable accessor lacksHistory = false

  /** What is being written. */
  get text() {
    return this.unsent.text
  }
  set text(text) {
    if (this.to) this.unsent.write(text)
    else this.unsent.text = text
  }
  /** Texts that were sent and have not gone out yet; they stand below the others. */
  get leaving() {
    return this.unsent.sent
  }
  /** A text is on its way, or one has failed. */
  get sending() {
    return this.isStuck || this.leaving.length > 0
  }

  /** Turns to a person. What was said to, or written for, somebody else must not stand under their name. */
  protected turnTo({ _id, name = '', remark = '', avatar = '' }: Peer) {
    if (this.to !== _id) {
      const unsent = unsentTo(_id)
      // Who writes before it is known to whom writes to them.
      if (!this.to) unsent.text += this.text
      Object.assign(this, { items: [], unsent })
    }
    // Opened anew, the chat takes texts again.
    this.isStuck = false
    Object.assign(this, { to: _id, name, remark, avatar })
  }

  /** Shows the conversation, first of all what the device knows of it, and whatever comes from now on. */
  protected async showConversation() {
    const { to } = this
    open(this)
    await this.unsent.load().catch(log.error)
    this.take(to, await im.getNewestMessages(to))
    void this.markRead()
    this.take(to, await im.getMessages(to))
  }

  /** Takes over what the messaging service remembers, for a phone that has not been there. */
  protected async syncHistory() {
    const { to } = this
    this.lacksHistory = true
    await im.getNimHistoryMsg(to, async () => {
      if (this.to === to) this.lacksHistory = false
      this.take(to, await im.getMessages(to))
    })
  }

  /** There is a line again. */
  catchUp() {
    if (this.lacksHistory) void this.syncHistory().catch(log.error)
  }

  take(peer: string, list: readonly StoredEntry[] = []) {
    if (peer !== this.to || !list.length) return
    this.items = list
    if (this.unsent.hear(list)) this.isStuck = false
  }

  markRead = () => im.markRead(this.to).catch(log.error)

  close() {
    leave(this)
  }

  /** The back button closes first what lies open over the chat. */
  back() {
    const isOpen = Boolean(this.panel || this.openedImage)
    this.onHideCommon()
    this.onImageClose()
    return isOpen
  }

  onTextChange = (text: string) => {
    this.text = text
  }

  onEmojiPress = (emoji: string) => {
    this.text += emoji
  }

  onDeleteTextPress = () => {
    this.text = withoutLast(this.text)
  }

  /** Whether anything may go out to this person; whoever refuses says why. */
  protected async mayReach() {
    return true
  }

  /** Whether a text may; whoever refuses says why. */
  protected async mayWrite() {
    return true
  }

  /** The text has gone out. */
  protected onSent(_text: string): unknown {
    return undefined
  }

  /** The button was pressed with nothing to send. */
  protected onEmptySend(): unknown {
    return undefined
  }

  onSendPress = async () => {
    if (!this.to && !(await this.mayWrite())) return
    if (!this.text) return void this.onEmptySend()
    // Whoever has missed that a text failed would press in vain.
    if (this.isStuck) return void toast.show(this.notSent)
    const { to, unsent } = this
    const sent = unsent.send()
    if (await unsent.inTurn(() => this.letOut(to, unsent, sent))) await this.onSent(sent.text)
  }

  /** Sends a text whose turn has come, whether the chat is still open or not; whether it went out. */
  private async letOut(to: string, unsent: Unsent, sent: StoredMessage) {
    // It is the person's again, together with one before it.
    if (!unsent.sent.includes(sent)) return false
    const isRefused = async () => this.to === to && !((await this.mayReach()) && (await this.mayWrite()))
    try {
      // First the person sees it, then the line gets it.
      await delay(0)
      if ((await withTimeout(isRefused, PATIENCE)) || !(await this.sendWaiting(to, unsent))) {
        unsent.giveBack()
        return false
      }
      await unsent.leave(sent, await newestOf(to))
      await im.sendText(to, sent.text)
      unsent.end(sent)
      return true
    } catch (failure) {
      log.error(failure)
      const refusal = refusalOf(failure)
      toast.show(refusal ?? this.notSent)
      this.isStuck = unsent.giveBack() && !refusal && this.to === to && !this.mayTryAgain
      return false
    }
  }

  /** A card has gone out; what is written waits for what follows it. */
  protected onCardSent(_waiting: WaitingCard): unknown {
    return undefined
  }

  /** What a conversation opens with: whatever is written meanwhile goes out after it. */
  protected first<Result>(work: (to: string) => Promise<Result>) {
    const { to, unsent } = this
    return unsent.inTurn(() => work(to))
  }

  /** Sends a card, after those that wait since an earlier opening; what does not go out waits for the next one. */
  protected sendCards(prepare?: () => FreshCard | Promise<FreshCard>) {
    const { to, unsent } = this
    return unsent.inTurn(async () =>
      this.sendWaiting(to, unsent, prepare && (await withTimeout(async () => prepare(), PATIENCE))),
    )
  }

  /** Whether all that has to stand before the next message is out. */
  private async sendWaiting(to: string, { readCards, changeCards }: Unsent, fresh?: FreshCard) {
    const without = (cards: readonly WaitingCard[], id?: string) => cards.filter(({ card }) => card._id !== id)
    // One of them may have arrived without anybody hearing of it.
    if ((await readCards()).length) await this.syncHistory()
    const after = fresh && (await newestOf(to))
    if (fresh) await changeCards(cards => [...without(cards, fresh.card._id), { ...fresh, after }])
    for (const waiting of await readCards()) {
      const { card, isTalent, failures = 0 } = waiting
      const arrived = since(await im.getNewestMessages(to), waiting)
      const isOut =
        arrived.some(entry => '_id' in entry && entry.self && entry._id === card._id) ||
        (await this.deliver(() => (isTalent ? im.sendTalentCard(to, card) : im.sendCard(to, card as JobCard))))
      if (!isOut) {
        await changeCards(cards =>
          cards.map(other => (other.card._id === card._id ? { ...other, failures: failures + 1 } : other)),
        )
        if (failures + 1 < TRIES) return false
        continue
      }
      await changeCards(cards => without(cards, card._id))
      if (this.to === to) await allOf([this.onCardSent(waiting)])
    }
    return true
  }

  /** Hands something over; whether it went out. The person hears when it did not. */
  protected async deliver(sending: () => Promise<unknown>) {
    try {
      await sending()
      return true
    } catch (failure) {
      log.error(failure)
      toast.show(refusalOf(failure) ?? this.notSent)
      return false
    }
  }

  /** Sends anything but a text, after what was sent before it; whether it went out. */
  async send(sending: () => Promise<unknown>) {
    const { to, unsent } = this
    if (!(await this.mayReach())) return false
    return unsent.inTurn(async () => (await this.sendWaiting(to, unsent)) && this.deliver(sending))
  }

  onSendImgPress = pressedOnce(() => this.sendPicture(() => helper.picPermissions()))
  onSendPhotoPress = pressedOnce(() => this.sendPicture(() => helper.cameraPermissions()))

  private async sendPicture(choose: () => Promise<ImageRecord | false>) {
    const { to, unsent } = this
    if (!(await this.mayReach())) return
    try {
      const image = await choose()
      if (!image) return void toast.show('用户拒绝授权')
      const { path, mime: type } = image
      const { name: id } = await net.upload(path, { type })
      await unsent.inTurn(() => im.sendImage(to, { id, type }))
      this.onHideCommon()
    } catch (failure) {
      void error.perform(failure)
    }
  }

  onImagePress = ({ file, text }: StoredMessage<'image'>) => {
    this.openedImage = file || text
  }
  onImageClose = () => {
    this.openedImage = ''
  }

  toggle(panel: Panel) {
    this.panel = this.panel === panel ? undefined : panel
  }

  onChooseEmojiPress = () => this.toggle('emoji')
  onChooseCardPress(): unknown {
    return this.toggle('more')
  }
  onHideCommon = () => {
    this.panel = undefined
  }
}
