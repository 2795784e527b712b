import { typed } from '../../app/data/characters.ts'
import { withoutForm } from '../../app/data/companyName.ts'
import { meets, type Predicate, type Search } from './search.ts'

/** How the words that somebody types find something. */

/** A text as people type it. Parts of some names name something else: a leader who knows SQL, an engineer without a bridge. */
export const plain = (text: unknown) =>
  typed(text)
    .replaceAll('pl/sql', 'plsql')
    .replace(/ブリッジ ?se/g, 'bse')

/** Letters of a search that are read: each word is looked for in very many texts. */
const longest = 200
/** Without the legal form of a company, which stands now before its name and now behind it. */
const wordsOf = (search: unknown) => {
  const words = withoutForm(plain(String(search ?? '').slice(0, longest))).split(/[\s、。・,;/|&()]+/)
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
const standsAlone = (word: string): Predicate<string> => {
  const alone = new RegExp(`(?<![a-z0-9.-])${word.replace(/[^a-z0-9]/g, '\\$&')}(?![a-z+#])`)
  return text => alone.test(text)
}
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
const says = (word: string): Predicate<string> => {
  if (!isLatin(word)) {
    const parts = wordsIn(word)
    return text => text.includes(word) || (parts.length > 0 && parts.every(part => text.includes(part)))
  }
  const isAlone = standsAlone(word)
  const parts = joined(word)
  const name = bare(word)
  const isSaid: Predicate<string> =
    word.length <= SHORT ? isAlone : text => text.includes(word) || joined(text).includes(parts)
  if (name === word) return isSaid
  const isMeant = says(name)
  return text => isSaid(text) || isMeant(text)
}

/** The ways in which a text can hold the words of a search, from the strictest to the loosest. */
const readingsOf = (words: readonly string[]) => {
  // "Java経験" has two parts, of which Java is a name.
  const parts = words.map(word => word.split(latin).filter(Boolean))
  const names = parts.flat().filter(isLatin)
  const partOfEach = parts.map((some): Predicate<string> => {
    const tests = some.map(says)
    return text => tests.some(test => test(text))
  })

  const namesWithoutVersion = names.map(bare).map(standsAlone)
  const namesAlone = names.map(standsAlone)
  const wordsAsTyped = words.every(isLatin)
    ? []
    : words.map(word => (isLatin(word) ? says(word) : (text: string) => text.includes(word)))
  const allNames = parts.some(({ length }) => length > 1) ? names.map(says) : []
  // One without a test says no more than the next one.
  const strict = [namesWithoutVersion, namesAlone, wordsAsTyped, allNames].filter(tests => tests.length).map(meets)
  return { strict, partOfEach }
}

type Texts<Offer> = (offer: Offer) => readonly (string | undefined)[]

/** Tests what is said of offers. The text of a hit is cached: the next readings look at it again. */
const inTexts = <Offer>(of: Texts<Offer>) => {
  const known = new Map<Offer, string>()
  return (test: Predicate<string>): Predicate<Offer> =>
    offer => {
      const text = known.get(offer) ?? plain(of(offer).join('\n'))
      const isFound = test(text)
      if (isFound) known.set(offer, text)
      return isFound
    }
}

/**
 * A search by words. The loosest reading is the limit: of "Java経験" Java is enough. The stricter ones are wishes: "Java"
 * means Java and not JavaScript as long as anybody knows it. What an offer is also called counts where none says it itself.
 */
export const searchByWords = <Offer>(
  search: unknown,
  texts: Texts<Offer>,
  alsoCalled?: Texts<Offer>,
): Search<Offer> => {
  const words = wordsOf(search)
  if (!words.length) return { limits: [] }
  const { strict, partOfEach } = readingsOf(words)
  // A wish narrows what those before it have left.
  const closer = strict.toReversed()
  const itself = inTexts(texts)
  const anyhow = alsoCalled ? inTexts<Offer>(offer => [...texts(offer), ...alsoCalled(offer)]) : itself
  return {
    limits: [anyhow(meets(partOfEach))],
    wishes: [...(alsoCalled ? [...partOfEach, ...closer].map(itself) : []), ...closer.map(anyhow)],
  }
}
