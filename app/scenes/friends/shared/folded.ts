import { cutText } from '#/data/cutText'

const LIMIT = 66

/** Beginning of a long text; undefined for a text that is short enough. */
export const folded = (text: string) => (text.length > LIMIT ? cutText(text, LIMIT) : undefined)
