/** Whether an offer has one of the things that somebody looks for. */
export type Test<Offer> = (offer: Offer) => boolean

/**
 * What somebody looks for among positions, seekers or engineers. A limit that they have set holds. A wish narrows while
 * something is left, and gives way where nothing would be, the last one first: an empty list reads as if there were nobody.
 */
export interface Search<Offer> {
  readonly limits: readonly Test<Offer>[]
  readonly wishes?: readonly Test<Offer>[]
}

const meets =
  <Offer>(tests: readonly Test<Offer>[]): Test<Offer> =>
  offer =>
    tests.every(test => test(offer))

export const matching = <Offer>(offers: readonly Offer[], { limits, wishes = [] }: Search<Offer>) => {
  const possible = offers.filter(meets(limits))
  for (let most = wishes.length; most > 0; most--) {
    const found = possible.filter(meets(wishes.slice(0, most)))
    if (found.length) return found
  }
  return possible
}

/** All limits of both; the wishes of the first give way last. */
export const both = <Offer>(first: Search<Offer>, second: Search<Offer>): Search<Offer> => ({
  limits: [...first.limits, ...second.limits],
  wishes: [...(first.wishes ?? []), ...(second.wishes ?? [])],
})

/** Compares texts as people type them: in any case and width, without the backslashes that some screens add. */
const plain = (text: unknown) =>
  String(text ?? '')
    .normalize('NFKC')
    .toLowerCase()
    .replaceAll('\\', '')

const wordsOf = (search: unknown) =>
  plain(search)
    .split(/[\s、，,;]+/)
    .filter(Boolean)

/** Whether each word of a search occurs in one of the texts, also in the midst of another word. */
export const finds = (search: unknown) => {
  const words = wordsOf(search)
  return (...found: (string | undefined)[]) => {
    const whole = plain(found.join('\n'))
    return words.every(word => whole.includes(word))
  }
}

/** Latin words end where their letters do; "C" is neither "C#" nor a part of "Objective-C". */
const wholeWord = (word: string) => new RegExp(`(?<![a-z0-9-])${word.replace(/[^a-z0-9]/g, '\\$&')}(?![a-z+#])`)
const isLatin = (word: string) => /^[a-z0-9+#.]+$/.test(word)
const SHORT = 2

/**
 * A search by words. "Java" means Java and not JavaScript as long as anybody knows it; a part of a word is enough where
 * nobody has the whole one. A letter or two are in every other word, and have to stand alone.
 */
export const saying = <Offer>(
  search: unknown,
  texts: (offer: Offer) => readonly (string | undefined)[],
): Search<Offer> => {
  const words = wordsOf(search)
  if (!words.length) return { limits: [] }
  const latin = words.filter(isLatin)
  const short = latin.filter(word => word.length <= SHORT).map(wholeWord)
  const rest = words.filter(word => !isLatin(word) || word.length > SHORT)
  const whole = latin.filter(word => word.length > SHORT).map(wholeWord)
  const texted = (offer: Offer) => plain(texts(offer).join('\n'))
  return {
    limits: [
      offer => {
        const text = texted(offer)
        return rest.every(word => text.includes(word)) && short.every(word => word.test(text))
      },
    ],
    wishes: whole.length
      ? [
          offer => {
            const text = texted(offer)
            return whole.every(word => word.test(text))
          },
        ]
      : [],
  }
}

/** The same search over what holds the offers: an engineer is a part of a person and their resume. */
export const within = <Whole, Offer>(
  { limits, wishes = [] }: Search<Offer>,
  of: (whole: Whole) => Offer,
): Search<Whole> => {
  const whole =
    (test: Test<Offer>): Test<Whole> =>
    holder =>
      test(of(holder))
  return { limits: limits.map(whole), wishes: wishes.map(whole) }
}
