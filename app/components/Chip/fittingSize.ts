/** Estimated widths of characters, relative to a Chinese one. */
const widths: readonly [letters: RegExp, width: number][] = [
  [/[mwMW@%]/, 0.88],
  [/[A-Z&]/, 0.68],
  [/[ ijl.,:;'|!()[\]]/, 0.32],
  [/[\x20-\x7e]/, 0.57],
]
const widthOf = (text: string) =>
  [...text].reduce((sum, letter) => sum + (widths.find(([letters]) => letters.test(letter))?.[1] ?? 1), 0)

/** Number of lines: Latin words do not break, Chinese text breaks anywhere. */
const linesOf = (text: string, room: number) => {
  let lines = 1
  let used = 0
  for (const word of text.match(/[\x21-\x7e]+|[^\x21-\x7e]/g) ?? []) {
    const width = widthOf(word)
    if (width > room) return Number.POSITIVE_INFINITY
    if (used + width > room) [lines, used] = [lines + 1, 0]
    used += width
  }
  return lines
}

/**
 * The largest font size, from 10 up, at which a text fits into a width and a number of lines without breaking a word.
 * Slightly smaller if that avoids a last line with only a letter or two.
 */
export const fittingSize = (text: string, width: number, lines = 1, largest = 14) => {
  const linesAt = (size: number) => linesOf(text, width / size)
  let size = largest
  while (size > 10 && linesAt(size) > lines) size--
  return [size - 1, size - 2].find(less => less >= 10 && linesAt(less) < linesAt(size)) ?? size
}
