import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parse } from 'opentype.js'

const file = readFileSync(join(__dirname, '../../app/assets/fonts/NotoSansSC-Regular.ttf'))
const font = parse(new Uint8Array(file).buffer)

const known = new Map<string, number>()
/** The width of a letter in text of size 1. */
const letterWidth = (letter: string) => {
  const width = known.get(letter) ?? (font.charToGlyph(letter).advanceWidth ?? font.unitsPerEm) / font.unitsPerEm
  known.set(letter, width)
  return width
}

/** What stays on one line: a Latin word, or a Chinese letter and the punctuation behind it. */
const UNIT = /\n|[^\s\u2e80-\uffef]+\s*|[\u2e80-\uffef][，。、！？：；）」』】》ー…]*\s*|\s+/gu

/** How much room a text takes that breaks as phones break it. */
export const textSize = (text: string, { size, lineHeight }: { size: number; lineHeight: number }, room: number) => {
  let lines = 1
  let used = 0
  let widest = 0
  for (const unit of text.match(UNIT) ?? []) {
    const width = [...unit].reduce((sum, letter) => sum + letterWidth(letter) * size, 0)
    if (unit === '\n' || (used && used + width > room + 0.1)) {
      lines++
      used = 0
    }
    if (unit === '\n') continue
    used += width
    widest = Math.max(widest, Math.min(used, room))
    // A word that is longer than a line breaks anywhere.
    const line = Math.max(room, size)
    for (; used > line + 0.1; used -= line) lines++
  }
  return { width: widest, height: lines * lineHeight, lines }
}
