import { cUserAppStoreReview } from '#/core/appStoreReview/cUserAppStoreReview'
import { Log } from '#/core/log/Log'
import { router } from '#/core/router/router'
import type { Answer, Params, ParamsArgs, SceneKey } from '#/core/router/scenes'
import { mayOpen } from './guards'
import { opened } from './opened'

type Settle = (result?: unknown) => void

/** An answer given shortly after another one is dropped: two quick taps must not close two screens. */
const ANSWER_PAUSE = 600
let isCalled = false
let timer: ReturnType<typeof setTimeout> | undefined

const settleOf = (params: object | undefined): Settle | undefined =>
  params && '_done' in params && typeof params._done === 'function' ? (params._done as Settle) : undefined

/** Opening another screen and waiting for what it answers. */
export const Nav = {
  /**
   * Opens a scene and settles with its answer; without a value when a guard refuses. It never settles when the scene
   * is already shown, when a guard led the person to another screen, or when the screen closes without an answer.
   */
  async go<Key extends SceneKey, Args extends ParamsArgs<Key>>(
    key: Key,
    ...args: Args
  ): Promise<Answer<Key, Args> | undefined> {
    const [params] = args
    if (!(await mayOpen(key, params ?? {}))) return undefined
    return Nav.toAction(key, params)
  },

  /** The same for a scene that the server names, such as a banner's. A name that no scene has opens nothing. */
  async goLoosely(name: string, params: object = {}): Promise<unknown> {
    return router.isScene(name) && (await mayOpen(name, params)) ? opened(name, params) : undefined
  },

  toAction: <Key extends SceneKey>(key: Key, params?: Params<Key>) => opened<Answer<Key>>(key, params),

  /** Answers the opener of the shown screen, or of the one `depth` places from the top, and closes down to it. */
  ok(result?: unknown, depth = 1) {
    if (isCalled) return
    isCalled = true
    clearTimeout(timer)
    timer = setTimeout(() => {
      isCalled = false
    }, ANSWER_PAUSE)

    settleOf(router.routes().at(-depth)?.params)?.(result)
    router.back(depth)
  },

  /** The same once a request has ended: this is no second tap, however short ago another screen answered. */
  done(result?: unknown, depth?: number) {
    isCalled = false
    Nav.ok(result, depth)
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
