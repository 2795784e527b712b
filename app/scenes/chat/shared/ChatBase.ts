import { observable, observableRef, reaction, runInAction } from 'mobx'
import type { JobCard, StoredEntry, StoredLists, StoredMessage } from '#/core/im/messages'
import { error, helper, im, log, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { pressedOnce, withoutLast } from '#/core/tool'
import type { ImageRecord } from '#/platform/picker'
import { type LeavingText, since, type Unsent, unsentTo, type WaitingCard } from './unsent'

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

const without = (sent: string, text: string) => (text.startsWith(sent) ? text.slice(sent.length) : text)
const withoutLeaving = (unsent: Unsent, { text, after }: LeavingText): Unsent =>
  unsent.leaving?.text === text && unsent.leaving.after === after
    ? { text: without(text, unsent.text ?? ''), leaving: undefined }
    : unsent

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
  /** What is being written. */
  @observable accessor text = ''
  /** Shown where something did not go out. After a text, the chat takes no further one before it is opened anew. */
  protected notSent = '发送消息失败，请返回其他页面，重新进入当前页面再次发送'
  /** A text is on its way, or one has failed. */
  sending = false
  @observable accessor panel: Panel | undefined
  /** The picture that is shown at full size. */
  @observable accessor openedImage = ''

  /** The conversation as the device keeps it, the newest entry first. */
  @observableRef accessor items: readonly StoredEntry[] = []
  /** Goes out just now; it stands below the others. */
  @observableRef accessor leaving: StoredMessage | undefined

  /** The text that goes out just now. */
  private out?: LeavingText
  /** A text that is the person's again, since nothing was heard of it. */
  private givenUp?: LeavingText
  /** Where the device keeps what has not gone out, once it has been taken from there. */
  private kept?: ReturnType<typeof unsentTo>
  private stopKeeping = () => {}
  /** The messaging service could not be asked yet. */
  private lacksHistory = false

  /** Turns to a person. What was said to, or written for, somebody else must not stand under their name. */
  protected turnTo({ _id, name = '', remark = '', avatar = '' }: Peer) {
    if (this.to !== _id) this.kept = undefined
    if (this.to && this.to !== _id) {
      const nothing = { leaving: undefined, out: undefined, givenUp: undefined, text: '', sending: false }
      Object.assign(this, { items: [], ...nothing })
    }
    // Opened anew, the chat takes texts again.
    if (this.givenUp) this.sending = false
    Object.assign(this, { to: _id, name, remark, avatar })
  }

  /** Takes up what was being written, or did not go out, when the chat or the app was closed. */
  private async takeUp() {
    const { to } = this
    if (this.kept) return
    const kept = unsentTo(to)
    const { text = '', leaving } = await kept.read()
    if (this.to !== to || !chats.includes(this)) return
    this.kept = kept
    if (!this.sending) this.givenUp = leaving
    runInAction(() => {
      this.text = text + this.text
    })
    this.stopKeeping()
    this.stopKeeping = reaction(() => this.text, this.keep)
  }

  private keep = () => {
    const { out, givenUp, text } = this
    return this.kept?.change(() => ({ text: (out?.text ?? '') + text, leaving: out ?? givenUp })).catch(log.error)
  }

  private get newest() {
    return this.items.find(({ type }) => type !== 'time')?.id
  }

  /** Shows the conversation, first of all what the device knows of it, and whatever comes from now on. */
  protected async showConversation() {
    const { to } = this
    open(this)
    await this.takeUp().catch(log.error)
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
    const { givenUp } = this
    const isGivenUp = (entry: StoredEntry) => entry.type === 'text' && entry.self && entry.text === givenUp?.text
    if (givenUp && since(list, givenUp).some(isGivenUp)) this.takeAway(givenUp)
  }

  /** The text went out after all: nobody is to send it again. */
  private takeAway({ text }: LeavingText) {
    this.givenUp = undefined
    this.text = without(text, this.text)
    this.sending = false
    void this.keep()
  }

  markRead = () => im.markRead(this.to).catch(log.error)

  close() {
    leave(this)
    this.stopKeeping()
    this.kept = undefined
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

  /** Whether the text may go out; whoever refuses says why. */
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
    const { to: meant, text } = this
    if (!text) return void this.onEmptySend()
    if (this.sending) {
      // Whoever has missed that a text failed would press in vain.
      if (this.givenUp) toast.show(this.notSent)
      return
    }
    this.sending = true
    this.givenUp = undefined
    const may = await this.mayWrite()
    const { to } = this
    if (meant && meant !== to) return
    if (!may) {
      this.sending = false
      return
    }
    const out = { text, after: this.newest }
    // What has been typed meanwhile is the next text.
    runInAction(() => {
      this.out = out
      this.text = without(text, this.text)
      this.leaving = {
        type: 'text',
        isWaiting: true,
        self: true,
        id: net.objectid(),
        from: appModel.user._id ?? '',
        text,
      }
    })
    const kept = unsentTo(to)
    const isStillHere = () => this.out === out && chats.includes(this)
    try {
      // First the person sees it and the device keeps it, then the line gets it.
      await Promise.all([new Promise(drawn => setTimeout(drawn)), this.keep()])
      await im.sendText(to, text)
    } catch (failure) {
      log.error(failure)
      toast.show(this.notSent)
      if (isStillHere()) this.giveBack(out)
      return
    }
    if (isStillHere()) {
      Object.assign(this, { leaving: undefined, out: undefined, sending: false })
      void this.keep()
    } else void kept.change(unsent => withoutLeaving(unsent, out)).catch(log.error)
    await this.onSent(text)
  }

  /** The text did not go out: it is the person's again. */
  protected giveBack(out: LeavingText) {
    runInAction(() => {
      Object.assign(this, { leaving: undefined, out: undefined, givenUp: out })
      this.text = out.text + this.text
    })
  }

  /** A card has gone out. */
  protected onCardSent(_waiting: WaitingCard): unknown {
    return undefined
  }

  /** Sends a card, after those that wait since an earlier opening; what does not go out waits for the next one. */
  protected async sendCards(fresh?: Omit<WaitingCard, 'after'>) {
    const { to } = this
    const kept = unsentTo(to)
    const others = ({ cards = [] }: Unsent, id?: string) => cards.filter(({ card }) => card._id !== id)
    const { cards: before = [] } = await kept.read()
    // One of them may have arrived without anybody hearing of it.
    if (before.length) await this.syncHistory()
    const cards = fresh ? [...others({ cards: before }, fresh.card._id), { ...fresh, after: this.newest }] : before
    if (fresh) await kept.change(() => ({ cards }))
    for (const waiting of cards) {
      const { card, isTalent } = waiting
      const isOut =
        since(this.items, waiting).some(entry => '_id' in entry && entry.self && entry._id === card._id) ||
        (await this.send(() => (isTalent ? im.sendTalentCard(to, card) : im.sendCard(to, card as JobCard))))
      if (!isOut) return
      await kept.change(unsent => ({ cards: others(unsent, card._id) }))
      if (this.to === to) await this.onCardSent(waiting)
    }
  }

  /** Sends anything but a text; whether it went out. The person hears when it did not. */
  async send(sending: () => Promise<unknown>) {
    try {
      await sending()
      return true
    } catch (failure) {
      log.error(failure)
      toast.show(this.notSent)
      return false
    }
  }

  /** Whether pictures may go out; whoever refuses says why. */
  protected async maySendPictures() {
    return true
  }

  onSendImgPress = pressedOnce(() => this.sendPicture(() => helper.picPermissions()))
  onSendPhotoPress = pressedOnce(() => this.sendPicture(() => helper.cameraPermissions()))

  private async sendPicture(choose: () => Promise<ImageRecord | false>) {
    const { to } = this
    if (!(await this.maySendPictures())) return
    try {
      const image = await choose()
      if (!image) return void toast.show('用户拒绝授权')
      const { path, mime: type } = image
      const { name: id } = await net.upload(path, { type })
      await im.sendImage(to, { id, type })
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
