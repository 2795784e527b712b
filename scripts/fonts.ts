// Generates the fonts: two complete ones for phones, and subsets by frequency for browsers, which load only what a page
// needs. The results are in the repository; run this only to change them:
// npm install --no-save subset-font @expo-google-fonts/noto-sans-sc && node scripts/fonts.ts [folders with texts]
import { createHash } from 'node:crypto'
import { copyFileSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'

type Subset = (font: Buffer, text: string, options: Record<string, unknown>) => Promise<Buffer>

const require = createRequire(import.meta.url)
const subset: Subset = require('subset-font')

const root = join(import.meta.dirname, '..')
const phoneFolder = join(root, 'app/assets/fonts')
const webFolder = join(root, 'public/fonts')

const weights = [
  { name: 'Regular', source: '400Regular/NotoSansSC_400Regular.ttf' },
  { name: 'Bold', source: '700Bold/NotoSansSC_700Bold.ttf' },
]

/** Characters of a double-byte encoding between two lead bytes. */
function encoded(encoding: string, from: number, to: number, firstTrail = 0xa1) {
  const decoder = new TextDecoder(encoding)
  const found: string[] = []
  for (let lead = from; lead <= to; lead++) {
    for (let trail = firstTrail; trail <= 0xfe; trail++) found.push(decoder.decode(Uint8Array.of(lead, trail)))
  }
  return found.filter(character => [...character].length === 1)
}

const range = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => String.fromCodePoint(from + index))

function charactersIn(folders: string[], skip?: RegExp) {
  const files = folders.flatMap(folder =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' }).map(file => join(folder, file)),
  )
  const texts = files.filter(file => /\.(ts|tsx|json|md)$/.test(file) && !skip?.test(file))
  return texts.flatMap(file => [...readFileSync(file, 'utf8')])
}

const isPrivate = (character: string) => /\p{Co}|\p{Cn}|\p{Cc}|\uFFFD/u.test(character)

const letters = [
  ...[
    range(0x20, 0x7e),
    range(0xa0, 0x17f),
    range(0x2010, 0x2044),
    range(0x3000, 0x30ff),
    range(0xff00, 0xffef),
  ].flat(),
  ...'₩€№℃™①②③④⑤⑥⑦⑧⑨⑩㎡㈱',
]
const places = join(root, 'app/data/places')
const groups: Record<string, Iterable<string>> = {
  // Letters of the first screens.
  start: [
    ...range(0x20, 0x7e),
    ...charactersIn(
      ['core', 'components', 'scenes/account'].map(folder => join(root, 'app', folder)),
      /test|bench/,
    ),
  ],
  texts: [...letters, ...charactersIn([join(root, 'app'), join(root, 'service'), ...process.argv.slice(2)], /places/)],
  places: charactersIn([places]),
  common: encoded('gb18030', 0xb0, 0xd7),
  // The remaining national character sets of China and Japan, and common characters of Taiwan and Hong Kong.
  rest: [...encoded('gb18030', 0xa1, 0xf7), ...encoded('euc-jp', 0xa1, 0xf4), ...encoded('big5', 0xa4, 0xc6, 0x40)],
}

const seen = new Set<string>()
const files = Object.entries(groups).flatMap(([name, characters]) => {
  const own = [...new Set(characters)].filter(character => !seen.has(character) && !isPrivate(character)).sort()
  for (const character of own) seen.add(character)
  if (name !== 'rest') return [{ name, own }]
  const size = Math.ceil(own.length / 5)
  return Array.from({ length: 5 }, (_, part) => ({
    name: `rest${part + 1}`,
    own: own.slice(part * size, (part + 1) * size),
  }))
})

const hex = (code: number) => code.toString(16)

/**
 * Ranges may include a few characters of later files, as browsers try the files in order: the stylesheet is half as
 * long, and a file is rarely loaded in vain.
 */
function unicodeRange(name: string, own: string[]) {
  const codes = own.map(character => character.codePointAt(0) ?? 0).sort((a, b) => a - b)
  const reach = name.startsWith('rest') ? 64 : name === 'common' ? 6 : 2
  const runs: [number, number][] = []
  for (const code of codes) {
    const last = runs.at(-1)
    if (last && code - last[1] <= reach) last[1] = code
    else runs.push([code, code])
  }
  return runs.map(([from, to]) => `U+${hex(from)}${from === to ? '' : `-${hex(to)}`}`).join()
}

// The last one replaces the browser's default font, which may lack Chinese.
const families = [
  { family: 'SourceHanSansCN-Regular', weight: '400', file: 'Regular' },
  { family: 'SourceHanSansCN-Regular', weight: '700', file: 'Bold' },
  { family: 'SourceHanSansCN-Bold', weight: '100 900', file: 'Bold' },
  { family: 'BlinkMacSystemFont', weight: '400', file: 'Regular' },
  { family: 'BlinkMacSystemFont', weight: '700', file: 'Bold' },
]

const options = { keepFeatures: [], noHinting: true, noLayoutClosure: true }

rmSync(webFolder, { recursive: true, force: true })
for (const folder of [phoneFolder, webFolder]) mkdirSync(folder, { recursive: true })

/** URL of each file with a content hash, so that browsers can cache it forever. */
const addresses = new Map<string, string>()
const addressOf = (name: string) => addresses.get(name) ?? ''

for (const { name, source } of weights) {
  const font = readFileSync(require.resolve(`@expo-google-fonts/noto-sans-sc/${source}`))
  const whole = await subset(font, [...seen].join(''), {
    ...options,
    targetFormat: 'sfnt',
    preserveNameIds: [0, 13, 14],
  })
  writeFileSync(join(phoneFolder, `NotoSansSC-${name}.ttf`), whole)
  for (const file of files) {
    const part = await subset(font, file.own.join(''), { ...options, targetFormat: 'woff2' })
    const written = `${name}-${file.name}.${createHash('sha256').update(part).digest('hex').slice(0, 16)}.woff2`
    writeFileSync(join(webFolder, written), part)
    addresses.set(`${name}-${file.name}`, `/fonts/${written}`)
    console.log(name, file.name, file.own.length, part.length)
  }
}

const faces = files.toReversed().flatMap(({ name, own }) => {
  // Preloaded with the page, so it covers every character.
  const characters = name === 'start' ? 'U+0-10ffff' : unicodeRange(name, own)
  return families.map(
    ({ family, weight, file }) =>
      `@font-face{font-family:${family};font-weight:${weight};font-display:swap;src:url(${addressOf(`${file}-${name}`)}) format("woff2");unicode-range:${characters}}`,
  )
})
const FACES =
  'U+2615,U+270c,U+2728,U+2764,U+2b50,U+1f319,U+1f31e,U+1f339,U+1f35a,U+1f37b,U+1f381,U+1f389,U+1f3e0,U+1f44b-1f44f,U+1f494,U+1f4aa,U+1f4bb-1f4bc,U+1f4c4,U+1f4de,U+1f525,U+1f600-1f644,U+1f64c,U+1f64f,U+1f683,U+1f912-1f91e'
// For systems without emojis or flags. Subsets of Noto Color Emoji:
// pyftsubset NotoColorEmoji.ttf --text=… --drop-tables+=SVG --no-hinting --flavor=woff2
const emojis = [
  {
    file: 'faces.7ab3d6d951806494',
    systems: ['Apple Color Emoji', 'AppleColorEmoji', 'Segoe UI Emoji', 'Noto Color Emoji'],
    characters: FACES,
  },
  {
    file: 'flags.183d0ca92673a1e8',
    systems: ['Apple Color Emoji', 'AppleColorEmoji', 'Noto Color Emoji'],
    characters: 'U+1f1e6-1f1ff',
  },
].flatMap(({ file, systems, characters }) => {
  const sources = [...systems.map(name => `local("${name}")`), `url(/emoji/${file}.woff2) format("woff2")`].join()
  return families.map(
    ({ family, weight }) =>
      `@font-face{font-family:${family};font-weight:${weight};font-display:swap;src:${sources};unicode-range:${characters}}`,
  )
})
const styles = [...faces, ...emojis].join('\n')
writeFileSync(join(webFolder, 'fonts.css'), `/* Written by scripts/fonts.ts */\n${styles}\n`)
const page = join(root, 'public/index.html')
const named = /\/fonts\/(\w+-\w+)\.\w+\.woff2/g
writeFileSync(
  page,
  readFileSync(page, 'utf8').replace(named, (_, name: string) => addressOf(name)),
)
copyFileSync(join(phoneFolder, 'OFL.txt'), join(webFolder, 'OFL.txt'))
