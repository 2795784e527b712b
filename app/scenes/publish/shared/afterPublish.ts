import { router } from '#/core/router/router'
import { emitter, i, nav, toast } from '#/core/ServiceHub'
import type { JobKind } from '#contract'

/** Who has opened a publish form: the first steps of a recruiter, a list of candidates, or one of positions. */
export type PublishMod = 'first' | 'bemployee' | 'bPositionList'

/** So long the person reads where the saved one is to be found. */
const READING = 3000

/** Leads on from a position that is new. `rest` keeps the form from being used while it is still shown. */
export const afterPublish = (kind: JobKind, mod: PublishMod | undefined, isDraft: boolean, rest: () => void) => {
  if (mod === 'first') return nav.reset('corpRecruit', { kind })
  if (!mod) {
    emitter.emit('recruitKind', kind)
    return router.open('corpRecruit', { kind })
  }
  emitter.emit('updatePosition')
  if (mod !== 'bemployee' || !isDraft) return nav.ok()
  rest()
  toast.show(i('保存成功！请到「个人-职位管理」画面提交审核'), READING)
  setTimeout(nav.ok, READING)
}
