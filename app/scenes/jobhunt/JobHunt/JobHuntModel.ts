import { observable, observableRef } from 'mobx'
import { openWebEntry } from '#/core/actions/openWebEntry'
import type { Prerequisite } from '#/core/nav/prerequisites'
import { CONST, emitter, error, i, log, nav, net, statis } from '#/core/ServiceHub'
import { ListSelector } from '#/core/screen/ListSelector'
import { jobPreferences } from '#/core/store/jobPreferences'
import { ask, askToSignIn, signedInUserId } from '#/core/tool'
import { waitBriefly } from '#/core/utils/waitBriefly'
import type { ConfigRecord, HopeRecord, JobKind } from '#contract'

export type JobHuntKind = JobKind | 'company'

export interface JobHuntParams {
  kind?: JobHuntKind
  /** The seeker's wishes, where the press that opens the tab has asked for them already. */
  wishes?: Promise<readonly Partial<HopeRecord>[]>
}

/** The list of full-time positions needs a job wish. */
const wish: Prerequisite = {
  isMet: async () => (await jobPreferences.wish())?._id,
  offer: () => ask(i('在您添加了求职期望后，才能看到社员职位信息，请添加求职期望！')),
  open: () => nav.go('hope', { title: i('添加求职期望'), mod: CONST.MOD.CEMPLOYEE }),
}

/** The list of hourly jobs needs a place. */
const subscription: Prerequisite = {
  isMet: async () => (await jobPreferences.subscription())?._id,
  offer: () => ask(i('在您添加了订阅位置后，才能看到时给职位信息，请添加订阅位置！')),
  open: () => nav.go('location'),
}

export class JobHuntModel {
  readonly kinds: ListSelector<JobHuntKind>
  /** An activity that the server announces; its picture floats over the lists. */
  @observableRef accessor activity: ConfigRecord['content'] = {}
  /** The seeker has an attachment resume. */
  @observable accessor isHasAttach = true
  /** It may still be suggested to upload one. */
  @observable accessor isShowAttachCard = !!signedInUserId()
  private readonly attachKnown: Promise<unknown>
  private isTooLate = false
  private wishes: JobHuntParams['wishes']

  events = { jobhuntKind: (kind: JobHuntKind) => void this.kinds.show(kind) }

  constructor({ kind = 'employee', wishes }: JobHuntParams) {
    this.kinds = new ListSelector<JobHuntKind>(kind)
    this.wishes = wishes
    this.attachKnown = this.getUserResume()
  }

  /** The seeker's wishes. What came with the press is for the first list alone: whoever asks later asks the server. */
  getWishes = () => {
    const { wishes = jobPreferences.wishes() } = this
    this.wishes = undefined
    return wishes
  }

  /** Holds a page of a list back until it is known whether the guide card stands above it: rows must not jump. */
  underCard = async <Reply>(page: Promise<Reply>) => {
    const reply = await page
    await waitBriefly(this.attachKnown)
    this.isTooLate = true
    return reply
  }

  /** The last row can be scrolled out from beneath the activity's picture. */
  get foot() {
    return this.activity.image && this.activity.url ? { paddingBottom: 80 } : undefined
  }

  get kind() {
    return this.kinds.kind
  }

  open = () => {
    emitter.emit('hideInitPage')
    void this.fetchActivity().catch(error.perform)
  }

  refresh = (isEntered: boolean) => {
    statis.setPageStart(i('求职'))
    // One that is over by now goes.
    if (isEntered) void this.fetchActivity().catch(log.debug)
  }

  /** A resume may have been uploaded meanwhile: then none is suggested any more. */
  seenAgain() {
    if (!this.isHasAttach) void this.getUserResume()
  }

  onKindPress = (kind: JobHuntKind) =>
    this.kinds.show(kind, kind === 'employee' ? wish : kind === 'arbeit' ? subscription : undefined)

  onSearchResumePress = async () => {
    if (!signedInUserId()) {
      if (!(await askToSignIn())) return
      // Whoever has something to fill in first searches later.
      if (!(await nav.go('account', { reset: false }))) return
    }
    void nav.go('searchResume', { kind: this.kind })
  }

  onPress = () => openWebEntry(this.activity)

  onCloseAttachCard = () => {
    this.isShowAttachCard = false
  }

  private async fetchActivity() {
    if (!signedInUserId()) return
    const { content = {} } = await net.get('/api/config/get', { condition: { type: 'jobHuntActivity' } }, false)
    this.activity = content
  }

  private async getUserResume() {
    const user = signedInUserId()
    if (!user) return
    try {
      const select = 'education, experience, vantage, language, firstJob, attach'
      const { attach } = await net.get('/api/resume/get', { condition: { user }, select }, false)
      if (attach?.length || !this.isTooLate) this.isHasAttach = !!attach?.length
    } catch {
      // Nothing is suggested to a seeker who cannot be asked about.
    }
  }
}
