import { type Route, router } from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'

/**
 * Opens a scene unguarded and settles with its answer; without one when it closes without answering, or is already
 * shown: nobody waits for good.
 */
export const opened = <Result>(key: SceneKey, params?: object) =>
  new Promise<Result | undefined>(settle => {
    if (router.currentScene() === key) return settle(undefined)
    router.openLoosely(key, { _done: settle, ...params })
    const isIt = ({ params = {} }: Route) => '_done' in params && params._done === settle
    let wasThere = false
    const stop = router.onChange(() => {
      const isThere = router.routes().some(isIt)
      if (wasThere && !isThere) {
        stop()
        settle(undefined)
      }
      wasThere = isThere
    })
  })
