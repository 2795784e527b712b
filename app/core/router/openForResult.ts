import { type Route, router } from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'
import { isSignIn, isSignInForm } from './signInScenes'

type Settle = (result?: unknown) => void

/** The function by which a screen passes a result to its opener. */
export const settleOf = (params: object | undefined): Settle | undefined =>
  params && '_done' in params && typeof params._done === 'function' ? (params._done as Settle) : undefined

/** Time at which the last sign-in form was closed, by `performance.now()`. */
export const signInForm = { closedAt: Number.NEGATIVE_INFINITY }

/** Removes older sign-in forms from the stack: they would only lead to an account once more. */
const keepNewestForm = () => {
  const routes = router.routes()
  const kept = routes.filter(({ name }, index) => index === routes.length - 1 || !isSignIn(name))
  if (kept.length < routes.length) router.keep(kept)
}

/**
 * Opens a scene without guards and resolves with its result; undefined if it closes without one or is already shown, so
 * that nobody waits forever.
 */
export const openForResult = <Result>(key: SceneKey, params?: object) =>
  new Promise<Result | undefined>(settle => {
    if (router.currentScene() === key) return settle(undefined)
    router.openLoosely(key, { _done: settle, ...params })
    if (isSignInForm(key)) keepNewestForm()
    const isIt = ({ params }: Route) => settleOf(params) === settle
    let wasThere = false
    const stop = router.onChange(() => {
      const isThere = router.routes().some(isIt)
      if (wasThere && !isThere) {
        stop()
        if (isSignInForm(key)) signInForm.closedAt = performance.now()
        settle(undefined)
      }
      wasThere = isThere
    })
  })
