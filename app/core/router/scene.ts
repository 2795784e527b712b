import type { ComponentType } from 'react'

/** Params and result of a screen. */
export interface Scene<Params = object, Answer = undefined> {
  params: Params
  answer: Answer
}

interface SceneEntry<Params> {
  /** Language of the screen; Chinese by default. */
  language?: 'ja'
  /** Imports the screen when it is first opened. */
  load: () => Promise<ComponentType<Params>>
  /** Starts the requests for the first content before it is certain that the app starts with this screen. */
  ahead?: () => void
  /** Shown first when the start-up ends with this kind. */
  first?: string
}

export type SceneTable<Scenes> = {
  [Key in keyof Scenes]: SceneEntry<Scenes[Key] extends Scene<infer Params, unknown> ? Params : never>
}
