import { observable, observableRef } from 'mobx'
import { LoadState } from '#/components/DetailFrame/LoadState'
import { openChat } from '#/core/actions/openChat'
import { type SharedLink, share } from '#/core/actions/share'
import { toggleMark } from '#/core/actions/toggleMark'
import { LoadingOverlay } from '#/core/feedback/LoadingOverlay'
import { CONST, history, log, nav, net, statis } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { createActionLock, preventDoubleTap } from '#/core/tool'
import type { ChatParams, ChatPeer } from '#/scenes/chat/scenes'
import type { CandidateDetail } from '#contract'

interface Opened {
  id: string
  shortName?: string
}

/** What the pages of a job seeker have in common for recruiters: the record, their mark, and the ways to talk and to share. */
export abstract class CandidateModel<Params extends Opened = Opened> {
  readonly arrival = new LoadState()
  @observableRef accessor detail: CandidateDetail | undefined
  @observable accessor isMark = false
  /** The two have no conversation yet. */
  @observable accessor isFirstChat = true
  protected readonly params: Params
  private readonly marking = createActionLock()
  /** For analytics: "2" for engineers. */
  protected readonly type: '0' | '2' = '0'

  constructor(params: Params) {
    this.params = params
  }

  open = () => this.fetch()

  fetch = async () => {
    await this.arrival.of(async () => {
      this.take(await this.read())
      history.viewCandidate(this.params.id, CONST.CANDIDATE.JOBHUNT)
    })
    await this.keepMark()
  }

  renew = async () => {
    await this.arrival.renew(
      () => this.read(),
      detail => this.take(detail),
    )
    await this.keepMark()
  }

  /** Whoever shows nothing any more stands among the marked ones until the mark is taken away. */
  private async keepMark() {
    if (this.arrival.refusal) await this.findMark().catch(log.error)
  }
  private async findMark() {
    const condition = { user: appModel.user._id, type: 'employee' }
    const { items } = await net.get('/api/mark/list', { condition, select: 'employee' }, false)
    this.isMark = items.some(({ employee }) => employee === this.params.id)
  }

  protected async read(): Promise<CandidateDetail> {
    const detail = await this.ask(this.params.id)
    // Whoever has written no resume yet may come without one.
    return { ...detail, resume: detail.resume ?? {} }
  }

  /** The page itself shows that the record is on its way, and leaves the way back free. */
  protected abstract ask(id: string): Promise<CandidateDetail>

  protected take(detail: CandidateDetail) {
    this.detail = detail
    this.isMark = Boolean(detail.mark?.employee)
    this.isFirstChat = detail.isFirstChat !== false
  }

  get shortName() {
    return this.detail?.employee.shortName || this.params.shortName || ''
  }

  /** Whoever presses again at once takes it back. */
  onMarkPress = () =>
    this.marking(async () => {
      if (this.detail || this.isMark) {
        this.isMark = await toggleMark({ type: 'employee', employee: this.params.id }, this.isMark)
      }
    })

  protected abstract shared(): { language: 'zh' | 'ja' } & Pick<SharedLink, 'title' | 'description' | 'page'>

  onSharePress = preventDoubleTap(async () => {
    const { language, ...texts } = this.shared()
    const point = { type: this.type === '2' ? '2' : '', mode: 'U' } as const
    await share({ language, link: { ...texts, picture: this.detail?.employee.avatar, point } })
  })

  /** Against a race: no chat opens for somebody who has gone back while the server was asked. */
  protected isStill = () => nav.of(this).isOpen

  /** Whether the recruiter may turn to this person; whoever refuses says why. */
  protected abstract mayTalk(): Promise<boolean>
  /** What the first words to somebody take. */
  protected begin(): Promise<unknown> {
    return Promise.resolve()
  }
  /** What the chat says of the person beside the name. */
  protected work(): Pick<ChatPeer, 'position' | 'company'> {
    return {}
  }

  onChatPress = preventDoubleTap(async (param?: ChatParams['param']) => {
    if (this.detail && (await this.mayTalk()) && this.isStill()) await this.talk(param)
  })

  private async talk(param: ChatParams['param']) {
    const { id } = this.params
    const user: ChatPeer = { _id: id, name: this.shortName, ...this.work(), avatar: this.detail?.employee.avatar }
    const pair = { from: appModel.user._id, to: id }
    LoadingOverlay.show()
    try {
      const { _id: isKnown, remark, msg } = await net.get('/api/message/get', { condition: pair }, false)
      if (!this.isStill() || !(isKnown || (await this.arrival.isStill(() => this.read())))) return
      statis.setPoint('Message', { type: this.type, class: 'B', mode: isKnown ? 'C2' : 'C' })
      if (!isKnown) {
        await this.begin()
        await net.post('/api/message/add', { data: { ...pair, positions: [] } }, false)
      }
      this.isFirstChat = false
      // Where the two have not written yet, the recruiter's greeting goes out.
      const mod = msg ? undefined : 'recruit'
      if (this.isStill()) openChat('chat', { user: { ...user, remark }, mod, toPage: true, param })
    } finally {
      LoadingOverlay.hide()
    }
  }
}
