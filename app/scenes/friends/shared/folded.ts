const LIMIT = 66

/** Beginning of a long text, not cut within an emoji; undefined for a text that is short enough. */
export const folded = (text: string) => {
  if (text.length <= LIMIT) return undefined
  const isSplit = /[\uD800-\uDBFF]$/.test(text.slice(0, LIMIT))
  return text.slice(0, isSplit ? LIMIT - 1 : LIMIT)
}
