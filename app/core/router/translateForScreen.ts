import { i, j } from '#/data/I18n'
import { router } from './router'

type Languages = { readonly [scene: string]: { language?: 'ja' } }
let scenes: Languages = {}

/** Injects the languages of all scenes: this module must not import the list. */
export const setSceneLanguages = (languages: Languages) => {
  scenes = languages
}

/** Translates a message above the screens into the language of the shown one. */
export const translateForScreen = (text: string) =>
  scenes[router.currentScene() ?? '']?.language === 'ja' ? j(text) : i(text)
