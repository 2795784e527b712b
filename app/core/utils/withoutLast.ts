/**
 * Matches one visible character: emojis may consist of several code points, for example with a skin colour, as a joined
 * group, or as a flag.
 */
const last = /(?:[\u{1F1E6}-\u{1F1FF}]{2}|.(?:[\u{FE0F}\u{1F3FB}-\u{1F3FF}\u{20E3}]|\u{200D}.)*)$/su

/** Removes the last visible character. */
export const withoutLast = (text: string) => text.replace(last, '')
