import type * as browser from './translator.web'

/** Nothing on a phone replaces the texts of an app. */
export const keepTexts: typeof browser.keepTexts = () => {}
