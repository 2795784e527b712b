import { observable, observableRef, runInAction } from 'mobx'
import type { StoredEntry, StoredLists, StoredMessage } from '#/core/im/messages'
import { error, helper, im, log, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { pressedOnce, withoutLast } from '#/core/tool'
import type { ImageRecord } from '#/platform/picker'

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
  if (!chats.length) im.onMessage = () => {}
}

const open = (chat: ChatBase) => {
  leave(chat)
  chats.push(chat)
  im.onMessage = hear
}

/** Texts that have not gone out, of chats that are closed. */
const unsent = new Map<string, string>()
const unsentTo = (to: string) => `${appModel.user._id} ${to}`
const keep = (key: string, text: string) => {
  if (text) unsent.set(key, text + (unsent.get(key) ?? ''))
}

/** The other person, as whoever opened the chat knows them. */
export interface Peer {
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

  /** A text that is the person's again, since nothing was heard of it. */
  private givenUp?: string
  /** Under which the text is kept that is still being written when the chat closes. */
  private key = ''

  /** Turns to a person. What was said to, or written for, somebody else must not stand under their name. */
  protected turnTo({ _id, name = '', remark = '', avatar = '' }: Peer) {
    if (this.to && this.to !== _id) {
      keep(this.key, this.text)
      Object.assign(this, { items: [], leaving: undefined, givenUp: undefined, text: '', sending: false })
    }
    // Opened anew, the chat takes texts again.
    if (this.givenUp !== undefined) this.sending = false
    Object.assign(this, { to: _id, name, remark, avatar })
    this.key = unsentTo(_id)
    this.text = (unsent.get(this.key) ?? '') + this.text
    unsent.delete(this.key)
  }

  /** Shows the conversation, first of all what the device knows of it, and whatever comes from now on. */
  protected async showConversation() {
    const { to } = this
    open(this)
    this.take(to, await im.getNewestMessages(to))
    void this.markRead()
    this.take(to, await im.getMessages(to))
  }

  /** Takes over what the messaging service remembers, for a phone that has not been there. */
  protected async syncHistory() {
    const { to } = this
    await im.getNimHistoryMsg(to, async () => this.take(to, await im.getMessages(to)))
  }

  take(peer: string, list: readonly StoredEntry[] = []) {
    if (peer !== this.to || !list.length) return
    const known = new Set(this.items.slice(0, 100).map(({ id }) => id))
    const fresh = list.slice(0, 20).filter(({ id }) => !known.has(id))
    this.items = list
    if (fresh.some(entry => entry.type === 'text' && entry.self && entry.text === this.givenUp)) this.takeAway()
  }

  /** The text went out after all: nobody is to send it again. */
  private takeAway() {
    const { givenUp = '' } = this
    this.givenUp = undefined
    if (this.text.startsWith(givenUp)) this.text = this.text.slice(givenUp.length)
    this.sending = false
  }

  markRead = () => im.markRead(this.to).catch(log.error)

  close() {
    leave(this)
    keep(this.key, this.text)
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
    if (this.sending) return
    this.sending = true
    this.givenUp = undefined
    const may = await this.mayWrite()
    const { to } = this
    if (meant && meant !== to) return
    if (!may) {
      this.sending = false
      return
    }
    // What has been typed meanwhile is the next text.
    runInAction(() => {
      this.text = this.text.startsWith(text) ? this.text.slice(text.length) : this.text
      this.leaving = {
        type: 'text',
        isWaiting: true,
        self: true,
        id: net.objectid(),
        from: appModel.user._id ?? '',
        text,
      }
    })
    const key = unsentTo(to)
    try {
      // First the person sees it, then the line gets it.
      await new Promise(drawn => setTimeout(drawn))
      await im.sendText(to, text)
    } catch (failure) {
      log.error(failure)
      toast.show(this.notSent)
      const open = chats.find(chat => chat.to === to && unsentTo(to) === key)
      if (open) open.giveBack(text)
      else keep(key, text)
      return
    }
    if (this.to === to) {
      this.leaving = undefined
      this.sending = false
    }
    await this.onSent(text)
  }

  /** The text did not go out: it is the person's again. */
  protected giveBack(text: string) {
    runInAction(() => {
      this.leaving = undefined
      this.givenUp = text
      this.text = text + this.text
    })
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
