import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parse } from 'opentype.js'

const file = readFileSync(join(__dirname, '../../app/assets/fonts/NotoSansSC-Regular.ttf'))
const font = parse(new Uint8Array(file).buffer)

const known = new Map<string, number>()
/** Width of a character relative to the font size. */
const letterWidth = (letter: string) => {
  const width = known.get(letter) ?? (font.charToGlyph(letter).advanceWidth ?? font.unitsPerEm) / font.unitsPerEm
  known.set(letter, width)
  return width
}

/** Unbreakable units: a Latin word, or a Chinese character with the following punctuation. */
const UNIT = /\n|[^\s\u2e80-\uffef]+\s*|[\u2e80-\uffef][，。、！？：；）」』】》ー…]*\s*|\s+/gu

/** Size of a text with line breaks like on phones. */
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
    // Words longer than a line break anywhere.
    const line = Math.max(room, size)
    for (; used > line + 0.1; used -= line) lines++
  }
  return { width: widest, height: lines * lineHeight, lines }
}
