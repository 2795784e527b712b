import type * as browser from './translator.web'

/** Nothing on a phone replaces the texts of an app. */
export const guardTranslatedTexts: typeof browser.guardTranslatedTexts = () => {}
