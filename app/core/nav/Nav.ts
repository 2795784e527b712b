import { cUserAppStoreReview } from '#/core/appStoreReview/cUserAppStoreReview'
import { Log } from '#/core/log/Log'
import { openForResult, settleOf } from '#/core/router/openForResult'
import { places } from '#/core/router/places'
import { router } from '#/core/router/router'
import type { Answer, Params, ParamsArgs, SceneKey } from '#/core/router/scenes'
import { isGuarded, mayOpenScene } from './guards'

/** Guards against a double tap, which would close two screens: an answer right after another one is dropped. */
const ANSWER_PAUSE_MS = 600
let isCalled = false
let timer: ReturnType<typeof setTimeout> | undefined

const pause = () => {
  isCalled = true
  clearTimeout(timer)
  timer = setTimeout(() => {
    isCalled = false
  }, ANSWER_PAUSE_MS)
}

/** Whether a scene may open. It may not if the person has gone elsewhere while its guards were asking: a race. */
const mayFollow = async (key: SceneKey, params: object) => {
  const from = router.currentScene()
  const isStill = () => !isGuarded(key) || !from || router.currentScene() === from
  return mayOpenScene(key, params, isStill)
}

/** Opening another screen and waiting for what it answers. */
export const Nav = {
  /**
   * Opens a scene and settles with its answer; without a value when it closes without one, when a guard refuses or
   * leads the person to another screen, and when the scene is already shown.
   */
  async go<Key extends SceneKey, Args extends ParamsArgs<Key>>(
    key: Key,
    ...args: Args
  ): Promise<Answer<Key, Args> | undefined> {
    const [params] = args
    if (!(await mayFollow(key, params ?? {}))) return undefined
    return Nav.toAction(key, params)
  },

  /** The same for a scene that the server names, such as a banner's. A name that no scene has opens nothing. */
  async goLoosely(name: string, params: object = {}): Promise<unknown> {
    return router.isScene(name) && (await mayFollow(name, params)) ? openForResult(name, params) : undefined
  },

  toAction: <Key extends SceneKey>(key: Key, params?: Params<Key>) => openForResult<Answer<Key>>(key, params),

  /** Answers the opener of the shown screen, or of the one `depth` places from the top, and closes down to it. */
  ok(result?: unknown, depth = 1) {
    if (isCalled) return
    pause()
    settleOf(router.routes().at(-depth)?.params)?.(result)
    router.back(depth)
  },

  /**
   * How a screen's model closes it once a request has ended: `nav.of(this).ok(answer)`. This is no second tap, however
   * short ago another screen answered. The person may have gone on meanwhile: of a screen that they have left nothing
   * is closed, and what lies over it by now stays.
   */
  of(screen: object) {
    const routes = router.routes()
    const place = places.get(screen)
    const at = place ? routes.findIndex(({ key }) => key === place) : routes.length - 1
    const close = (depth = 1) => {
      const route = routes[at]
      if (route) router.close(route.key, depth)
    }
    return {
      isOpen: !place || at >= 0,
      ok(result?: unknown, depth = 1) {
        if (at < 0) return
        pause()
        settleOf(routes[at + 1 - depth]?.params)?.(result)
        close(depth)
      },
      cancel: () => close(),
    }
  },

  /** Answers the opener of a screen that stays. */
  tell(screen: object, result: unknown) {
    const place = places.get(screen)
    settleOf(router.routes().find(({ key }) => key === place)?.params)?.(result)
  },

  /** What a screen shows, so that it shows that again should it be made anew. */
  note(screen: object, shown: object) {
    const place = places.get(screen)
    if (place) router.note(place, shown)
  },

  /** Closes the shown screen without an answer. */
  cancel() {
    router.back()
  },

  /** The same; who leaves a chat may then be asked to rate the app. */
  async cancelV2(from = '') {
    router.back()
    if (from === 'chat') await cUserAppStoreReview.askWhenDue().catch(Log.debug)
  },

  reset: router.reset,
}
