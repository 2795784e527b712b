import { router } from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'

/** Opens a scene unguarded and settles with its answer. It never settles when the scene is already shown. */
export const opened = <Result>(key: SceneKey, params?: object) =>
  new Promise<Result | undefined>(settle => {
    if (router.currentScene() !== key) router.openLoosely(key, { _done: settle, ...params })
  })
