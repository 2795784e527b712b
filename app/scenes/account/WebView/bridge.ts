import type { PageRequest } from '#/core/nav/PageRequest'

/** What a page may post, by the one of its fields that tells the kinds apart. */
export type PageMessage =
  | { kind: 'exit' }
  | { kind: 'saveImg'; picture: string }
  | { kind: 'copy'; text: string }
  | { kind: 'request'; request: PageRequest }

const isRecord = (value: unknown): value is { [field: string]: unknown } =>
  value instanceof Object && !Array.isArray(value)

const isRequest = (value: unknown): value is PageRequest =>
  isRecord(value) &&
  isRecord(value.directlyTo) &&
  (value.require === undefined ||
    value.require === null ||
    (Array.isArray(value.require) && value.require.every(isRecord)))

const parsed = (text: string): unknown => {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Undefined for a text that asks for nothing that the app knows. */
export const readMessage = (text: string): PageMessage | undefined => {
  const message = parsed(text)
  if (!isRecord(message)) return undefined
  const { action, imgQr, clipboard, data } = message
  if (action === 'exit') return { kind: 'exit' }
  if (action === 'saveImg') {
    const isPicture = typeof imgQr === 'string' && imgQr.startsWith('data:image/png;base64,')
    return isPicture ? { kind: 'saveImg', picture: imgQr } : undefined
  }
  if (clipboard) return { kind: 'copy', text: String(data ?? '') }
  return isRequest(action) ? { kind: 'request', request: action } : undefined
}

/** One step back in the page's own history; the first page asks the app to close it. */
export const goBack = `
  if (document.referrer && history.length > 1) history.back()
  else window.ReactNativeWebView.postMessage('{"action":"exit"}')`

/** A text as a script writes it. */
const quoted = (text: string) =>
  JSON.stringify(text).replace(/[<\u2028\u2029]/g, sign => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`)

/**
 * Hands the page a value, which goes in as data and never as script. The page may have changed since it was looked at,
 * so the script itself makes sure that it still runs where it is meant to, by nothing that a page could have replaced.
 */
export const kivoEvent = (param: unknown, origin: string) => `
  if (location.origin === ${quoted(origin)})
    window.dispatchEvent(new MessageEvent('kivo', { data: JSON.parse(${quoted(JSON.stringify(param))}) }))`
