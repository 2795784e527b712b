/** Longer than any refusal: a page of a gateway or a hotspot that has more to say than fits a toast. */
const LONGEST_PAGE = 60

const textOf = (page: string) =>
  page
    .replace(/<(style|script|title)\b[\s\S]*?<\/\1>/gi, ' ')
    .replace(/<[^>]*>/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()

/**
 * What a person can read of a message: words in Chinese or Japanese. A gateway answers with a whole page, and whatever
 * fails inside the app or the phone, or in a validator, says so in English.
 */
export const toReadableText = (message: unknown): string => {
  if (Array.isArray(message)) {
    return message
      .map(entry => toReadableText(entry?.message))
      .filter(Boolean)
      .join(',')
  }
  const text = String(message ?? '')
  const isPage = /^\s*</.test(text)
  const words = isPage ? textOf(text) : text
  return /[\u3040-\u30ff\u4e00-\u9fff]/.test(words) && !(isPage && words.length > LONGEST_PAGE) ? words : ''
}
