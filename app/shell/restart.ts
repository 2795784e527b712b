import { Nav } from '#/core/nav/Nav'
import { router } from '#/core/router/router'
import { keptForms } from '#/core/screen/keptForms'
import { state } from '#/core/state/AppState'
import { host } from '#/platform/host'
import { type Activity, phone } from '#/platform/phone'
import { unsaved } from '#/platform/unsaved'
import { begunForms } from './openForms'

let unfollow = () => {}
let wasAway = false
let isEnding = false

/** While the person is elsewhere, a phone may end the app. */
export const onActivity = (activity: Activity) => {
  wasAway ||= activity !== 'active'
  if (!unsaved.isEndedAway || activity === 'inactive' || isEnding) return
  unfollow()
  if (activity === 'active') return unsaved.forget()
  const keep = () => keptForms.keep(state.user._id, begunForms())
  keep()
  // What closes by itself, because it has been saved, need not come back.
  unfollow = router.onChange(keep)
}

/**
 * How large letters are is settled as the app starts: after a visit to the phone's settings they would outgrow their
 * places. What a start itself learns of it late is no reason for another one.
 */
export const restartForTypeSize = () =>
  phone.onTypeSize(async () => {
    if (!wasAway) return
    isEnding = true
    const forms = begunForms()
    if (forms.length) await keptForms.keep(state.user._id, forms)
    host.restart()
  })

/** Leads back to the form in which a new version, or the end of the app, has interrupted the person. */
export const reopen = () => {
  const form = keptForms.entry(state.user._id)
  if (form) void Nav.goLoosely(form.scene, form.params)
}
