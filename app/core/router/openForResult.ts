import { type Route, router } from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'
import { isSignIn, isSignInForm } from './signInScenes'

type Settle = (result?: unknown) => void

/** How a screen answers whoever opened it. */
export const settleOf = (params: object | undefined): Settle | undefined =>
  params && '_done' in params && typeof params._done === 'function' ? (params._done as Settle) : undefined

/** When the last sign-in form was closed, by the clock of `performance`. */
export const signInForm = { closedAt: Number.NEGATIVE_INFINITY }

/** An older form, from which the person has gone on elsewhere, would only lead to an account once more. */
const keepNewestForm = () => {
  const routes = router.routes()
  const kept = routes.filter(({ name }, index) => index === routes.length - 1 || !isSignIn(name))
  if (kept.length < routes.length) router.keep(kept)
}

/**
 * Opens a scene unguarded and settles with its answer; without one when it closes without answering, or is already
 * shown: nobody waits for good.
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
