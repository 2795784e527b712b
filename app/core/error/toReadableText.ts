/** Maximum length of the text in an HTML page: longer ones are not refusals, but pages of a gateway or hotspot. */
const LONGEST_PAGE = 60

const textOf = (page: string) =>
  page
    .replace(/<(style|script|title)\b[\s\S]*?<\/\1>/gi, ' ')
    .replace(/<[^>]*>/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()

/**
 * The readable part of an error message: Chinese or Japanese text. Gateways reply with HTML pages; the app, the phone
 * and validators report errors in English.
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
