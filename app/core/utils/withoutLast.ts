/** An emoji may be made of many signs: with what colours it, with others that are joined to it, or a flag of two. */
const last = /(?:[\u{1F1E6}-\u{1F1FF}]{2}|.(?:[\u{FE0F}\u{1F3FB}-\u{1F3FF}\u{20E3}]|\u{200D}.)*)$/su

/** A text without its last character, as a person sees it. */
export const withoutLast = (text: string) => text.replace(last, '')
