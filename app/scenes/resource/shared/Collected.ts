import { observable } from 'mobx'
import { StatusFilter } from '#/components/PublishStatus/StatusFilter'
import { type Markable, toggleMark } from '#/core/actions/toggleMark'
import { net } from '#/core/ServiceHub'
import type { ListModel, PagingParams } from '#/core/screen/ListModel'
import { appModel } from '#/core/store/AppModel'
import { oneAtATime } from '#/core/tool'

interface Row {
  id: string
  mark: Markable
}

/** What the recruiter has marked of one kind, narrowed by what has become of it. */
export abstract class Collected {
  /** How much is marked, whatever the status; unknown until asked. */
  @observable accessor count: number | undefined
  readonly filter = new StatusFilter()
  back = this.filter.back
  protected abstract readonly type: 'position' | 'itEmployee'
  abstract readonly list: Pick<ListModel<Row>, 'remove' | 'renew' | 'fetching'>
  private readonly once = oneAtATime()

  /** Asks for a page of what is marked, by the ids; nothing where there is no mark. */
  protected async marked<Reply>(
    page: PagingParams,
    ask: (condition: { ids: string[]; status?: string }, page: { skip: number; limit: number }) => Promise<Reply>,
  ) {
    const { type } = this
    const { items } = await net.get('/api/mark/list', { condition: { user: appModel.user._id, type } }, false)
    const ids = items.flatMap(mark => (type === 'position' ? mark.position : mark.itTalent) || [])
    this.count = ids.length
    const { skip, limit } = page
    return ids.length ? ask({ ids, ...this.filter.condition }, { skip, limit }) : undefined
  }

  onRemovePress = ({ id, mark }: Row) =>
    this.once(async () => {
      const wasFetching = this.list.fetching
      if (await toggleMark(mark, true)) return
      this.list.remove(id)
      // A page that was asked for meanwhile may begin one row too late.
      if (wasFetching || this.list.fetching) void this.list.renew()
      this.count = Math.max(0, (this.count ?? 0) - 1)
    })
}
