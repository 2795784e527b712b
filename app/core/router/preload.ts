import type { SceneKey } from './scenes'

type Preload = (key: SceneKey, params?: object) => Promise<unknown>

/** Loads a screen before it opens, and with params also its first content. The shell, which knows the screens, sets it. */
export const preload: { scene: Preload } = { scene: async () => {} }
