import { ja, zh } from './translations.ts'

const dictionary = { zh: new Map(zh), ja: new Map(ja) }

/** Chinese display text of a source text. */
export const i = (source: string) => dictionary[I18n.lang].get(source) || source
/** Japanese display text of a source text. */
export const j = (source: string) => dictionary[I18n.langJP].get(source) || source

export const I18n = { lang: 'zh', langJP: 'ja', i, j } as const
