/** A text without its last character, as a person sees it: an emoji may be made of many signs. */
export const withoutLast = (text: string) => {
  const letters = typeof Intl.Segmenter === 'function' && new Intl.Segmenter().segment(text)
  if (letters) return text.slice(0, letters.containing(text.length - 1)?.index ?? 0)
  // An engine that knows no letters takes signs, with what is joined to them.
  return text.replace(/(?:[\u{1F1E6}-\u{1F1FF}]{2}|.(?:[\u{FE0F}\u{1F3FB}-\u{1F3FF}\u{20E3}]|\u{200D}.)*)$/su, '')
}
