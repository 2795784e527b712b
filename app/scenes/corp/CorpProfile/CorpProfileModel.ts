import { observableRef } from 'mobx'
import { openWebEntry } from '#/core/actions/openWebEntry'
import { sendHelp } from '#/core/actions/sendHelp'
import type { Answer } from '#/core/router/scenes'
import { error, helper, nav, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { RecruiterSummary, WebEntryRecord } from '#contract'
import { ownCompany } from '../shared/OwnCompany'
import { membership } from './grade'

/** The place of the offered page among those that the service names. */
const OFFERED = 1

export class CorpProfileModel {
  /** Nothing until it has been counted. */
  @observableRef accessor summary: Partial<RecruiterSummary> = {}
  @observableRef accessor web: Partial<WebEntryRecord> = {}

  open() {
    void this.fetch()
  }
  refresh() {
    void this.fetch()
  }
  seenAgain() {
    void this.fetch()
  }

  /** What the device knows, until the server has answered. */
  get card() {
    return this.summary.card ?? appModel.user.card ?? {}
  }
  get companyName() {
    return this.summary.companyName ?? ownCompany.record?.shortName ?? ''
  }
  get myCreateComp() {
    const { compCreateBy } = this.summary
    return !!compCreateBy && compCreateBy === appModel.user._id
  }
  get membership() {
    return ownCompany.record && membership(ownCompany.record)
  }

  fetch = () =>
    Promise.all([
      ownCompany.load().catch(error.perform),
      net.get('/api/toWebview/get', { condition: { index: OFFERED } }, false).then(web => {
        this.web = web
      }, error.perform),
      net.get('/api/analyse/summary', { condition: { type: 'employee' } }, false).then(summary => {
        this.summary = summary
      }, error.perform),
    ])

  sendHelp = (content: string) => sendHelp(content)

  toWebview = () => (this.web.url ? openWebEntry(this.web) : toast.show('敬请期待'))

  onScan = async () => {
    try {
      await helper.scanPermission()
      const found = await nav.go('qrScanner')
      if (found) await this.follow(found)
    } catch (failure) {
      await error.perform(failure)
    }
  }

  private async follow(found: Answer<'qrScanner'>) {
    if ('person' in found) {
      const { person: id, it } = found
      const reply = await net.get('/api/user/canAccess', { user: id, it, kind: 'scan' })
      const shortName = typeof reply === 'object' ? reply.shortName : undefined
      return nav.go(it ? 'itCasePerson' : 'corpPersonV2', { id, shortName })
    }
    if ('talent' in found) {
      const { talent: id } = found
      const { isSelf } = await net.get('/api/itTalent/canAccess', { id })
      return nav.go(isSelf ? 'talentsState' : 'itTalentDetail', { id })
    }
    const { position: id, it } = found
    const reply = await net.get('/api/position/canAccess', { id, kind: 'scan' })
    const isSelf = typeof reply === 'object' && reply.isSelf
    if (it) return nav.go('itPosition', { id, mod: isSelf ? 'recruit' : 'btob' })
    return nav.go('jobSummary', { positionId: id, mod: 'bemployee', showBtn: isSelf })
  }
}
