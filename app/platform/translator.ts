import type * as browser from './translator.web'

/** Phones do not translate an app's texts. */
export const guardTranslatedTexts: typeof browser.guardTranslatedTexts = () => {}
