import { withoutForm } from '../../app/data/companyName.ts'
import { sifted } from '../records/yielding.ts'
import { simplified } from './characters.ts'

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
export const plain = (text: unknown) =>
  simplified(
    String(text ?? '')
      .normalize('NFKC')
      .toLowerCase()
      .replaceAll('\\', '')
      // Their parts name something else: a leader who knows SQL, an engineer without a bridge.
      .replaceAll('pl/sql', 'plsql')
      .replace(/ブリッジ ?se/g, 'bse'),
  )

/** Letters of a search that are read: each word is looked for in very many texts. */
const longest = 200
/** Without the legal form of a company, which stands now before its name and now behind it. */
const wordsOf = (search: unknown) => {
  const words = plain(withoutForm(String(search ?? '').slice(0, longest))).split(/[\s、。・,;/|&()]+/)
  return [...new Set(words)].filter(Boolean)
}

const occursIn = (texts: readonly (string | undefined)[]) => {
  const whole = plain(texts.join('\n'))
  return (word: string) => whole.includes(word)
}

/** Whether each word of a search occurs in one of the texts, also in the midst of another word. */
export const finds = (search: unknown) => {
  const words = wordsOf(search)
  return (...found: (string | undefined)[]) => words.every(occursIn(found))
}

const segmenter = new Intl.Segmenter('zh', { granularity: 'word' })
/** Nobody types blanks between Chinese words: "大阪厨师" is a cook in Osaka. A single character says too little. */
const wordsIn = (text: string) => [...segmenter.segment(text)].flatMap(({ segment }) => (segment[1] ? segment : []))

/** Whether one of the words of a search occurs in one of the texts. */
export const mentions = (search: unknown) => {
  const words = wordsOf(search).flatMap(word => [word, ...wordsIn(word)])
  return (...found: (string | undefined)[]) => words.some(occursIn(found))
}

/** Latin words end where their letters do; "C" is neither "C#" nor a part of "Objective-C". */
const wholeWord = (word: string) => new RegExp(`(?<![a-z0-9.-])${word.replace(/[^a-z0-9]/g, '\\$&')}(?![a-z+#])`)
const latin = /([\d.]*[a-z][\w.+#-]*)/
const isLatin = (word: string) => latin.exec(word)?.[0] === word
const SHORT = 2
/** "SpringBoot" is "Spring Boot". */
const joined = (text: string) => text.replace(/[ ._-]/g, '')
const abbreviated = new Map([
  ['js', 'javascript'],
  ['ts', 'typescript'],
])
/** What people mean who write "JS", "Java8", "React.js", "C#.NET" or "Golang". */
const bare = (word: string) =>
  abbreviated.get(word) ??
  word.replace(/(?<=[a-z#+]{3})\d[\d.]*[a-z]?$/, '').replace(/(?<=[a-z#+]{2})(?:\.?js|\.net|lang)$/, '')

/** Whether a text says a word; a letter or two are in every other word, and have to stand alone. */
const says = (word: string): Test<string> => {
  if (!isLatin(word)) {
    const parts = wordsIn(word)
    return text => text.includes(word) || (parts.length > 0 && parts.every(part => text.includes(part)))
  }
  const [whole, parts, name] = [wholeWord(word), joined(word), bare(word)]
  const isSaid: Test<string> =
    word.length <= SHORT ? text => whole.test(text) : text => text.includes(word) || joined(text).includes(parts)
  if (name === word) return isSaid
  const isMeant = says(name)
  return text => isSaid(text) || isMeant(text)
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
  const said = parts.map((some): Test<string> => {
    const tests = some.map(says)
    return text => tests.some(test => test(text))
  })
  const itself = read(texts)
  const any = alsoCalled ? read(offer => [...texts(offer), ...alsoCalled(offer)]) : itself
  const standing = (some: readonly string[]) => meets(some.map(wholeWord).map(one => (text: string) => one.test(text)))
  const closer = [
    ...(parts.some(({ length }) => length > 1) ? [meets(names.map(says))] : []),
    ...(words.every(isLatin)
      ? []
      : [meets(words.map(word => (isLatin(word) ? says(word) : (text: string) => text.includes(word))))]),
    ...(names.length ? [standing(names), standing(names.map(bare))] : []),
  ]
  const wishes = alsoCalled ? [...said, ...closer].map(itself) : []
  return { limits: [any(meets(said))], wishes: [...wishes, ...closer.map(any)] }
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
