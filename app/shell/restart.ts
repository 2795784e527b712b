import { mapValues } from 'es-toolkit/object/mapValues'
import { ToastService } from '#/core/feedback/Toast'
import { Nav } from '#/core/nav/Nav'
import { router } from '#/core/router/router'
import { type Form, keptForms } from '#/core/screen/keptForms'
import { mounted } from '#/core/screen/mounted'
import { state } from '#/core/state/AppState'
import { i } from '#/data/I18n'
import { host } from '#/platform/host'
import { type Activity, phone } from '#/platform/phone'
import { type UnsavedForm, unsaved } from '#/platform/unsaved'
import { begunForms } from './openForms'

let unfollow = () => {}
let wasAway = false
let isEnding = false
/** Forms that are being opened again: until all are there, whoever is quick would lose the rest. */
let coming: readonly UnsavedForm[] = []

/** While the person is elsewhere, a phone may end the app. A browser tells the same of a page that it leaves. */
export const onActivity = (activity: Activity) => {
  wasAway ||= activity !== 'active'
  if (activity === 'inactive' || isEnding) return
  unfollow()
  if (activity === 'active') return unsaved.forget()
  const keep = () => (coming.length ? unsaved.keep(coming) : keptForms.keep(state.user._id, begunForms()))
  keep()
  // What closes by itself, because it has been saved, need not come back.
  unfollow = router.onChange(keep)
}

/** Starts the app anew, and leads back to these forms. */
export const restartWith = async (forms: readonly Form[]) => {
  isEnding = true
  await keptForms.keep(state.user._id, forms)
  host.restart()
}

/**
 * How large letters are is settled as the app starts: after a visit to the phone's settings they would outgrow their
 * places. What a start itself learns of it late is no reason for another one.
 */
export const restartForTypeSize = () =>
  phone.onTypeSize(async () => {
    if (wasAway) await restartWith(begunForms())
  })

/** Opens a form that was kept, and waits until it is there; false where the person has gone elsewhere. */
const openAgain = async ({ scene, params, models = {} }: UnsavedForm) => {
  const below = mapValues(models, name => mounted.get(name))
  void Nav.goLoosely(scene, { ...JSON.parse(params), ...below })
  for (let tries = 0; tries < 400 && !mounted.get(scene); tries++) await new Promise(done => setTimeout(done, 50))
  return mounted.get(scene) !== undefined && router.currentScene() === scene
}

/** Leads back to where a new version, the end of the app or a page that was loaded anew has interrupted the person. */
export const reopen = async () => {
  const { _id: me } = state.user
  coming = keptForms.left(me)
  for (const form of coming) {
    if (!form.isEntry && !form.models) break
    if (!(await openAgain(form))) {
      coming = []
      return
    }
    // A screen that only leads on has taken nothing back.
    keptForms.drop(form)
  }
  coming = []
  if (keptForms.hasMore(me))
    ToastService.show({ text: i('没有写完的内容已保留，重新打开该页面即可继续'), duration: 4000 })
}
