import { observableRef } from 'mobx'
import { CustomError } from '#/core/error/CustomError'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { CompanyRecord } from '#contract'

export type Company = Partial<CompanyRecord>

export const basics = ['name', 'shortName', 'industry', 'size', 'logo'] as const
const parts = [
  [15, 'description'],
  [15, 'address'],
  [15, 'site'],
  [15, 'images'],
  [20, 'certification'],
] as const

const has = (company: Company, field: keyof Company) => Boolean(company[field]?.length)

/** How many of the five basic fields are filled in. */
export const filledBasics = (company: Company) => basics.filter(field => has(company, field)).length

/** How complete the company's page is, out of 100. */
export const score = (company: Company) =>
  parts.reduce(
    (sum, [worth, field]) => sum + (has(company, field) ? worth : 0),
    filledBasics(company) === basics.length ? 20 : 0,
  )

/** The company of the signed-in recruiter, which all of its screens watch. */
class OwnCompany {
  @observableRef private accessor known: Company | undefined
  /** Against a race: an answer that was asked for before the latest change no longer counts. */
  private turn = 0

  /** As the recruiter's card names it; empty without one. */
  get id() {
    return appModel.user.card?.company ?? ''
  }
  /** Nothing before it has been read. */
  get record() {
    return this.known?._id === this.id ? this.known : undefined
  }

  load = async (waiting = false) => {
    const turn = ++this.turn
    const { id } = this
    if (!id) return
    const company = await net.get('/api/company/get', { id }, waiting)
    // A stale answer is taken only where there is no other one yet.
    if (company._id && (turn === this.turn || !this.record)) this.known = company
  }

  /** Saves some fields; what the screens show follows. */
  change = async (data: Company, waiting = true) => {
    const { options: _, ...saved } = await net.put('/api/company/update', { id: this.id, data }, waiting)
    if (!saved._id) throw new CustomError(400, '更新失败')
    this.turn++
    // New papers, for one, change the state as well.
    this.known = { ...this.known, ...data, ...saved }
  }
}

export const ownCompany = new OwnCompany()
