import { mapValues } from 'es-toolkit/object/mapValues'
import { autorun, observable } from 'mobx'
import { ToastService } from '#/core/feedback/Toast'
import { Nav } from '#/core/nav/Nav'
import { router } from '#/core/router/router'
import { groupOf } from '#/core/router/tabs'
import { translateForScreen } from '#/core/router/translateForScreen'
import { mountedScreens } from '#/core/screen/mountedScreens'
import { type Form, restorableForms } from '#/core/screen/restorableForms'
import { session } from '#/core/state/session'
import { host } from '#/platform/host'
import { type Activity, phone } from '#/platform/phone'
import type { StoredForm } from '#/platform/restorableFormStore'
import { begunForms } from './openForms'

/** Long enough that nobody notices on a slow phone, short enough that few words are lost. */
const KEEP_MS = 1000

let wasAway = false
let isAway = false
let isEnding = false

const keep = () => {
  if (!isEnding) void restorableForms.keep(session.owner, begunForms(), isAway ? 'left' : undefined)
}

/** Keeps what is being written: a page may crash, and a phone that is short of memory ends the app. */
export const keepForms = () => {
  // The stack is no observable: with each change of it there are other forms to follow.
  const changes = observable.box(0)
  autorun(() => changes.get() >= 0 && keep(), { delay: KEEP_MS })
  router.onChange(() => {
    // What has been saved need not come back.
    keep()
    changes.set(changes.get() + 1)
  })
}

/** While the person is elsewhere, a phone may end the app. A browser tells the same of a page that it leaves. */
export const onActivity = (activity: Activity) => {
  wasAway ||= activity !== 'active'
  if (activity === 'inactive') return
  isAway = activity === 'background'
  if (isAway) keep()
}

/** Starts the app anew, and leads back to these forms. */
export const restartWith = async (forms: readonly Form[]) => {
  isEnding = true
  await restorableForms.keep(session.owner, forms, 'left')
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

/** Waits until a scene that was opened is there; false where the person has gone elsewhere. */
const isThere = async (scene: string) => {
  for (let tries = 0; tries < 400 && !mountedScreens.get(scene); tries++) {
    await new Promise(done => setTimeout(done, 50))
  }
  return mountedScreens.get(scene) !== undefined && router.currentScene() === scene
}

/** Opens a form that was kept. */
const openAgain = async ({ scene, params, models = {} }: StoredForm) => {
  const below = mapValues(models, name => mountedScreens.get(name))
  void Nav.goLoosely(scene, { ...JSON.parse(params), ...below })
  return isThere(scene)
}

/** Whoever is done goes on where they came from: to the tabs of a company also from its first steps. */
const openTab = async ({ tab = '', tabParams }: Partial<StoredForm> = {}) => {
  const group = groupOf(tab)
  const leadsThere = group && (router.isOnStack(group) || router.currentScene() === 'corp')
  if (!leadsThere || tab === router.lastTab()?.screen) return
  router.openLoosely(tab, tabParams)
  await isThere(tab)
}

/** Leads back to where a new version, the end of the app or a page that was loaded anew has interrupted the person. */
export const reopen = async () => {
  const { owner: me } = session
  const coming = restorableForms.left(me)
  keepForms()
  await openTab(coming[0])
  for (const form of coming) {
    if (!form.isEntry && !form.models) break
    if (!(await openAgain(form))) return
    // A screen that only leads on has taken nothing back.
    restorableForms.drop(form)
  }
  if (restorableForms.hasMore(me)) {
    ToastService.show({ text: translateForScreen('没有写完的内容已保留，重新打开该页面即可继续'), duration: 4000 })
  }
}
