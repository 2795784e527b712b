const LIMIT = 66

/** The beginning of a long text, without half an emoji at its end; nothing for a text that shows whole. */
export const folded = (text: string) => {
  if (text.length <= LIMIT) return undefined
  const isSplit = /[\uD800-\uDBFF]$/.test(text.slice(0, LIMIT))
  return text.slice(0, isSplit ? LIMIT - 1 : LIMIT)
}
