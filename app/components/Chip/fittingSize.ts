const latin = /[\x21-\x7e]+/g
/** In widths of a Chinese letter. */
const widthOf = (text: string) =>
  text.replace(/[\x20-\x7e]/g, '').length + 0.58 * (text.match(/[\x20-\x7e]/g)?.length ?? 0)

const sizes = [14, 13, 12, 11, 10]

/** The largest text size at which a text fits into so many points and lines, without a broken word. */
export const fittingSize = (text: string, width: number, lines = 1) => {
  const words = Math.max(0, ...(text.match(latin) ?? []).map(widthOf))
  const least = Math.max(words, widthOf(text) / lines)
  return sizes.find(size => least * size <= width) ?? 10
}
