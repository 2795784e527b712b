import type { ComponentType } from 'react'

/** What a screen is given when it is opened, and what it answers. */
export interface Scene<Params = object, Answer = undefined> {
  params: Params
  answer: Answer
}

interface SceneEntry<Params> {
  /** In which its texts are; Chinese unless given. */
  language?: 'ja'
  /** How the screen comes, when it is first opened. */
  load: () => Promise<ComponentType<Params>>
  /** Asks for what the screen shows first, while it is still being found out whether a start ends with it. */
  ahead?: () => void
  /** Shown first when start-up ends with this kind. */
  first?: string
}

export type SceneTable<Scenes> = {
  [Key in keyof Scenes]: SceneEntry<Scenes[Key] extends Scene<infer Params, unknown> ? Params : never>
}
