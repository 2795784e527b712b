import { actionBound, observable, observableRef, reaction, runInAction } from 'mobx'
import { error } from '#/core/ServiceHub'

/** What a page is asked for with. */
export interface PagingParams {
  skip: number
  limit: number
  /** The first page of a new start. */
  refresh: boolean
}

interface Page<Item> {
  items: readonly Item[]
  totalItems: number
}

interface Options<Reply extends Page<unknown>, Row> {
  /** Asks for a page, without the loading overlay. No answer: there is nothing to ask for, and the list is empty. */
  fetch: (page: PagingParams) => Promise<Reply | undefined>
  /** What a row shows of an item. */
  row: (item: Reply['items'][number], reply: Reply) => Row | Promise<Row>
  /** Rows to a page. */
  limit?: number
  /** Tells rows apart: their `id` unless given. */
  keyExtractor?: (row: Row) => string
  /** What the list depends on: it starts anew whenever this has changed, and not before it has a value. */
  observable?: () => unknown
}

interface Parts<Row> {
  load: (page: PagingParams) => Promise<{ rows: Row[]; total: number }>
  limit: number
  keyExtractor: (row: Row) => string
  watched: () => unknown
}

const idOf = (row: unknown) => String((row as { id?: unknown }).id)

/** The rows of a list, page by page. `PagingList` draws them and asks for more. */
export class ListModel<Row> {
  @observableRef accessor items: readonly Row[] = []
  /** How many the server has. */
  @observable accessor total = 0
  /** On its way: the first page, a further one, or what takes the place of all rows in silence. */
  @observable accessor fetching: 'first' | 'next' | 'all' | undefined
  /** The last page did not come. */
  @observable accessor failed: 'first' | 'next' | undefined
  /** The server has answered: an empty list is empty indeed. */
  @observable accessor answered = false
  /** How often the list has begun from its top. */
  @observable accessor starts = 0

  /** Where the next page begins. */
  private next = 0
  /** What was asked for before the latest start no longer counts. */
  private turn = 0

  readonly limit: number
  readonly keyExtractor: (row: Row) => string
  private readonly load: Parts<Row>['load']
  private readonly watched: () => unknown

  constructor({ load, limit, keyExtractor, watched }: Parts<Row>) {
    this.load = load
    this.limit = limit
    this.keyExtractor = keyExtractor
    this.watched = watched
  }

  get hasMore() {
    return this.next < this.total
  }

  /** Loads the list while it is shown, now and after each change of what it depends on. */
  follow = () =>
    reaction(
      () => JSON.stringify(this.watched()),
      text => text !== undefined && void this.refresh(),
      { fireImmediately: true },
    )

  /** Starts over from the top. */
  refresh = () => {
    runInAction(() => this.starts++)
    return this.fetch('first', { skip: 0, limit: this.limit, refresh: true })
  }

  /** Brings the rows up to date where they are, without a jump or a sign of loading. */
  renew = () => this.fetch('all', { skip: 0, limit: Math.max(this.limit, this.next), refresh: true })

  more = async () => {
    if (!this.fetching && !this.failed && this.hasMore) await this.nextPage()
  }

  /** Asks again for what did not come. */
  retry = () => (this.failed === 'next' ? this.nextPage() : this.refresh())

  /** Shows nothing until the next answer: the rows belong to something else. */
  @actionBound clear() {
    this.items = []
    this.answered = false
  }

  /** Changes one row; the others are not drawn again. */
  @actionBound change(key: string, fields: Partial<Row>) {
    this.items = this.items.map(row => (this.keyExtractor(row) === key ? { ...row, ...fields } : row))
  }

  @actionBound remove(key: string) {
    const left = this.items.filter(row => this.keyExtractor(row) !== key)
    const gone = this.items.length - left.length
    this.items = left
    // The server counts one less, too: the next page begins that much earlier.
    this.next -= gone
    this.total -= gone
  }

  private nextPage = () => this.fetch('next', { skip: this.next, limit: this.limit, refresh: false })

  private async fetch(kind: 'first' | 'next' | 'all', page: PagingParams) {
    const turn = ++this.turn
    const isLate = () => turn !== this.turn
    runInAction(() => {
      this.fetching = kind
      this.failed = undefined
    })
    try {
      const { rows, total } = await this.load(page)
      if (isLate()) return
      runInAction(() => {
        this.items = this.unique(page.refresh ? rows : [...this.items, ...rows])
        this.total = total
        this.next = page.skip + page.limit
        this.answered = true
        this.fetching = undefined
      })
    } catch (failure) {
      if (isLate()) return
      runInAction(() => {
        this.failed = kind === 'next' ? 'next' : 'first'
        this.fetching = undefined
      })
      await error.perform(failure)
    }
  }

  /** What moved down while the person read comes with the next page again. */
  private unique(rows: Row[]) {
    const known = new Set<string>()
    return rows.filter(row => {
      const key = this.keyExtractor(row)
      return !known.has(key) && known.add(key)
    })
  }
}

/** Makes the model of a list of a request and of what a row shows. */
export const listModel = <Reply extends Page<unknown>, Row>({
  fetch,
  row,
  limit = 15,
  keyExtractor = idOf,
  observable: watched = () => true,
}: Options<Reply, Row>) =>
  new ListModel<Row>({
    load: async page => {
      const reply = await fetch(page)
      if (!reply) return { rows: [], total: 0 }
      return { rows: await Promise.all(reply.items.map(item => row(item, reply))), total: reply.totalItems }
    },
    limit,
    keyExtractor,
    watched,
  })
