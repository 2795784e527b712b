import { withoutForm } from '../app/data/companyName.ts'
import { simplified } from './characters.ts'
import { sifted } from './pieces.ts'

/** Whether an offer has one of the things that somebody looks for. */
export type Test<Offer> = (offer: Offer) => boolean

/**
 * What somebody looks for among positions, seekers or engineers. A limit that they have set holds. A wish narrows where it
 * leaves something, the first one first, and gives way where it would not: an empty list reads as if there were nobody.
 */
export interface Search<Offer> {
  readonly limits: readonly Test<Offer>[]
  readonly wishes?: readonly Test<Offer>[]
}

const meets =
  <Offer>(tests: readonly Test<Offer>[]): Test<Offer> =>
  offer =>
    tests.every(test => test(offer))

export const matching = async <Offer>(offers: Iterable<Offer>, { limits, wishes = [] }: Search<Offer>) => {
  let found = await sifted(offers, meets(limits))
  for (const wish of wishes) {
    const closer = await sifted(found, wish)
    if (closer.length) found = closer
  }
  return found
}

/** All limits of both; the wishes of the first come first. */
export const both = <Offer>(first: Search<Offer>, second: Search<Offer>): Search<Offer> => ({
  limits: [...first.limits, ...second.limits],
  wishes: [...(first.wishes ?? []), ...(second.wishes ?? [])],
})

/** Compares texts as people type them: in any case, width and characters, without the backslashes that some screens add. */
const plain = (text: unknown) =>
  simplified(
    String(text ?? '')
      .normalize('NFKC')
      .toLowerCase()
      .replaceAll('\\', '')
      // Their parts name something else: a leader who knows SQL, an engineer without a bridge.
      .replaceAll('pl/sql', 'plsql')
      .replace(/ブリッジ ?se/g, 'bse'),
  )

/** Without the legal form of a company, which stands now before its name and now behind it. */
const wordsOf = (search: unknown) =>
  plain(withoutForm(String(search ?? '')))
    .split(/[\s、。・,;/|&()]+/)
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
const latin = /([\d.]*[a-z][\w.+#-]*)/
const isLatin = (word: string) => latin.exec(word)?.[0] === word
const SHORT = 2
/** "SpringBoot" is "Spring Boot". */
const joined = (text: string) => text.replace(/[ ._-]/g, '')

/** Whether a text says a word; a letter or two are in every other word, and have to stand alone. */
const says = (word: string) => {
  if (!isLatin(word)) return (text: string) => text.includes(word)
  const whole = wholeWord(word)
  if (word.length <= SHORT) return (text: string) => whole.test(text)
  const parts = joined(word)
  return (text: string) => text.includes(word) || joined(text).includes(parts)
}

type Texts<Offer> = (offer: Offer) => readonly (string | undefined)[]
/**
 * A search by words. "Java" means Java and not JavaScript as long as anybody knows it; a part of a word is enough where
 * nobody has the whole one. Of "Java経験" Java is enough. What an offer is also called counts where none says it itself.
 */
export const saying = <Offer>(search: unknown, texts: Texts<Offer>, alsoCalled?: Texts<Offer>): Search<Offer> => {
  const words = wordsOf(search)
  if (!words.length) return { limits: [] }
  const read = (of: Texts<Offer>) => {
    const known = new Map<Offer, string>()
    return (test: Test<string>): Test<Offer> =>
      offer => {
        const text = known.get(offer) ?? plain(of(offer).join('\n'))
        const isFound = test(text)
        if (isFound) known.set(offer, text)
        return isFound
      }
  }
  const parts = words.map(word => word.split(latin).filter(Boolean))
  const names = parts.flat().filter(isLatin)
  const said = meets(
    parts.map(some => {
      const tests = some.map(says)
      return (text: string) => tests.some(test => test(text))
    }),
  )
  const itself = read(texts)
  const any = alsoCalled ? read(offer => [...texts(offer), ...alsoCalled(offer)]) : itself
  const closer = [
    ...(parts.some(({ length }) => length > 1) ? [meets(names.map(says)), meets(words.map(says))] : []),
    ...(names.length ? [meets(names.map(wholeWord).map(whole => (text: string) => whole.test(text)))] : []),
  ]
  return { limits: [any(said)], wishes: [...(alsoCalled ? [itself(said)] : []), ...closer.map(any)] }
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
