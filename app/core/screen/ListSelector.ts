import { observable } from 'mobx'
import type { Prerequisite } from '#/core/nav/prerequisites'
import { error } from '#/core/ServiceHub'

/**
 * Which of several lists a screen shows. Some need something of the person first: such a list shows at once; who lacks
 * it is asked, and the list shown before comes back, unless the new one `stays`.
 */
export class ListSelector<Kind extends string> {
  @observable accessor kind: Kind
  /** Shown when the first of the checks under way began. */
  private lastKind: Kind
  private readonly checked = new Set<Kind>()

  private readonly stays: boolean

  constructor(kind: Kind, { stays = false } = {}) {
    this.stays = stays
    this.kind = kind
    this.lastKind = kind
  }

  show = async (kind: Kind, gate?: Prerequisite) => {
    if (gate && !this.checked.size) this.lastKind = this.kind
    this.kind = kind
    if (!gate || this.checked.has(kind)) return
    this.checked.add(kind)
    try {
      // A race: whoever has gone on to another list meanwhile is asked nothing.
      if ((await gate.isMet()) || this.kind !== kind) return
      const goesOn = await gate.offer()
      if (!this.stays) this.kind = this.lastKind
      if (goesOn) void gate.open()
    } catch (failure) {
      await error.perform(failure)
    } finally {
      this.checked.delete(kind)
    }
  }
}
