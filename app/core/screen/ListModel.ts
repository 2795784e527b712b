import { actionBound, computed, observable, observableRef, reaction, runInAction } from 'mobx'
import { failureKind } from '#/core/error/failureKind'
import { type LoadFailure, toLoadFailure } from '#/core/error/refusalOf'
import { hasRecruiterLeft } from '#/core/nav/guards'
import { error } from '#/core/ServiceHub'
import { loadOnce } from '#/data/lazy'
import { Freshness } from './Freshness'
import { OptimisticRows } from './OptimisticRows'
import { MOST, type Occasion, type Page, type Pages, type PagingParams, pagesOf, type Source } from './pages'

export type { PagingParams }

interface Options<Row> {
  /** Rows to a page. */
  limit?: number
  /** Tells rows apart: their `id` unless given. */
  keyExtractor?: (row: Row) => string
  /** What the list depends on: it starts anew whenever this has changed, and not before it has a value. */
  observable?: () => unknown
  /** The same for what the rows are, such as the tab above them: those of the former one go at once. */
  kind?: () => unknown
  /** Others add to it, or close what it holds: whoever comes back to it finds what has changed meanwhile. */
  hasNews?: boolean
  /** Finds out what the first page has to know, once. That it failed counts as the page's failure. */
  prepare?: () => Promise<unknown>
}

const idOf = (row: unknown) => String((row as { id?: unknown }).id)

/**
 * A list that the server gives page by page: when it is asked, for what, and what has become of that. It reloads when what
 * it depends on has changed (`follow`), and when it is seen again and has become old (`see`, `Freshness`).
 */
export class ListModel<Row> {
  /** How many the server has. */
  @observable accessor total = 0
  /** On its way: the first page, a further one, or what takes the place of all rows in silence. */
  @observable accessor fetching: 'first' | 'next' | 'all' | undefined
  /** The last page did not come. */
  @observableRef accessor failed: (LoadFailure & { page: 'first' | 'next' }) | undefined
  /** The server has answered: an empty list is empty indeed. */
  @observable accessor answered = false
  /** How often the list has begun from its top. */
  @observable accessor starts = 0

  /** Where the next page begins. */
  @observable private accessor next = 0
  /** Guards against a race: an answer counts only while nothing else has been asked for since. */
  private turn = 0
  /** What the rows that are there answer. */
  private answeredFor?: string
  private kind: unknown
  /** Another page lies over the list, or another tab is shown. */
  private isCovered = false
  /** The end came in sight while all rows were being renewed. */
  private isMoreDue = false

  readonly limit: number
  private readonly freshness = new Freshness()
  private readonly rows: OptimisticRows<Row>
  private readonly pages: Pages<Row>
  private readonly options: Options<Row>
  private readonly prepared: () => Promise<unknown>

  constructor(pages: Pages<Row>, rows: OptimisticRows<Row>, options: Options<Row>) {
    this.pages = pages
    this.rows = rows
    this.options = options
    this.limit = options.limit ?? 15
    this.prepared = loadOnce(options.prepare ?? (async () => {}))
  }

  get items() {
    return this.rows.all
  }

  get keyExtractor() {
    return this.rows.keyOf
  }

  /** How often the person has taken a row out. */
  get removals() {
    return this.rows.removals
  }

  private get condition() {
    const { observable: watched = () => true, kind } = this.options
    const value = watched()
    return value === undefined ? undefined : JSON.stringify([value, kind?.()])
  }

  /** Told apart from further pages: those come without the list being drawn anew. */
  @computed get isStarting() {
    return this.fetching === 'first'
  }

  get hasMore() {
    return this.next < this.total
  }

  /** Loads the list while it is shown, now and after each change of what it depends on. */
  follow = () => {
    this.isCovered = false
    return reaction(
      () => this.condition,
      condition => {
        if (condition === undefined) return
        void (this.answered && condition === this.answeredFor ? this.renew() : this.refresh())
      },
      { fireImmediately: true },
    )
  }

  /** Finds out beforehand what the first page has to know: the screen takes its time to draw. */
  begin = () => void this.prepared().catch(() => {})

  /** Starts over from the top. */
  refresh = () => {
    runInAction(() => {
      this.starts++
      const kind = this.options.kind?.()
      if (kind !== this.kind) this.clear()
      this.kind = kind
    })
    return this.fetch('first', { skip: 0, limit: this.limit })
  }

  /** Brings the rows up to date where they are, without a jump or a sign of loading. Unseen, they wait until they are seen. */
  renew = async () => {
    if (this.isCovered) this.freshness.end()
    else if (this.fetching !== 'all' || !this.freshness.isJustAsked) await this.fetchAll()
  }

  /** The person sees the list again, or no longer. What has become old meanwhile is renewed when they do. */
  see = (isSeen: boolean) => {
    this.isCovered = !isSeen
    if (isSeen && (this.answered || this.failed) && this.fetching !== 'first' && this.isOld) void this.fetchAll(true)
  }

  private get isOld() {
    const { isLongAgo, hasChanged } = this.freshness
    // A long list takes several requests, which a change somewhere is not worth.
    return !this.items.length || isLongAgo || ((hasChanged || !!this.options.hasNews) && this.next <= MOST)
  }

  private async fetchAll(isQuiet?: true) {
    // It takes the place of a page that is on its way.
    const coming = this.fetching === 'next' ? this.nextLimit : 0
    await this.fetch('all', { skip: 0, limit: Math.max(this.limit, this.next + coming) }, isQuiet)
    if (this.isMoreDue) await this.more()
  }

  more = async () => {
    this.isMoreDue = this.fetching === 'all'
    if (!this.fetching && !this.failed && this.hasMore) await this.nextPage()
  }

  /** Asks again for what did not come. */
  retry = () => (this.failed?.page === 'next' ? this.nextPage() : this.refresh())

  /** Changes one row; the others are not drawn again. */
  change = (key: string, fields: Partial<Row>) => this.rows.change(key, fields)

  @actionBound remove(key: string) {
    const gone = this.rows.remove(key)
    this.pages.forgetIds()
    // The server counts one less, too: the next page begins that much earlier.
    this.next -= gone
    this.total -= gone
  }

  /** Takes a row out once the page that was opened from it has answered: its record is none for the person any more. */
  goneAfter = async (key: string, page: Promise<unknown>) => {
    if ((await page) || hasRecruiterLeft(key)) this.remove(key)
  }

  /** Shows nothing until the next answer: the rows belong to something else. */
  private clear() {
    this.rows.replace([])
    this.answered = false
  }

  private get nextLimit() {
    return this.pages.limitAt(this.next, this.limit)
  }

  private nextPage = () => this.fetch('next', { skip: this.next, limit: this.nextLimit })

  private async fetch(kind: 'first' | 'next' | 'all', page: PagingParams, isQuiet?: true): Promise<void> {
    const occasion: Occasion = { refresh: kind !== 'next', isQuiet }
    const turn = ++this.turn
    const isLate = () => turn !== this.turn
    const { failed } = this
    runInAction(() => {
      this.fetching = kind
      this.failed = undefined
    })
    try {
      await this.prepared()
      if (isLate()) return
      const { condition } = this
      const { removals } = this.rows
      if (occasion.refresh) this.freshness.begin()
      this.rows.onRequest()
      const loaded = await this.pages.load(page, occasion, isLate)
      if (!loaded || isLate()) return
      // Where a row was taken out, the server may have counted from elsewhere.
      if (removals !== this.rows.removals) {
        return await this.fetch(kind, occasion.refresh ? page : { ...page, skip: this.next }, isQuiet)
      }
      runInAction(() => {
        loaded.take?.()
        if (occasion.refresh) this.rows.replace(loaded.rows)
        else this.rows.append(loaded.rows)
        this.total = loaded.total
        this.next = page.skip + page.limit
        this.answered = true
        this.answeredFor = condition
        this.fetching = undefined
      })
      // No end of rows comes in sight that would ask for the next page.
      if (!this.items.length && this.hasMore) await this.nextPage()
    } catch (failure) {
      if (isLate()) return
      const reason = toLoadFailure(failure)
      const isUnheard = isQuiet && failureKind(failure) === 'tryAgain'
      runInAction(() => {
        this.freshness.end()
        this.failed = isUnheard ? failed : { ...reason, page: kind === 'next' ? 'next' : 'first' }
        // Rows of another choice would pass for what was asked for.
        if (this.answeredFor !== this.condition) this.clear()
        this.fetching = undefined
      })
      // An empty list itself says why it has nothing to show.
      const isTold = isUnheard || (reason.refusal && !this.items.length)
      if (!isTold) await error.perform(failure)
    }
  }
}

/** Makes the model of a list of a request and of what a row shows. */
export const listModel = <Reply extends Page<unknown>, Row>({
  keyExtractor = idOf,
  ...given
}: Source<Reply, Row> & Options<Row>) =>
  new ListModel<Row>(pagesOf(given, keyExtractor), new OptimisticRows(keyExtractor), given)
