/*
 * Early requests: the page repeats those that the last start waited for as soon as it opens, while the scripts load; see
 * `index.html`. The app makes its requests as ever, and gets the replies that are on their way.
 */
declare global {
  /** By address and headers: a reply is for nobody but the person, session and version that it was requested for. */
  var earlyReplies: Promise<Map<string, Promise<Response>> | undefined> | undefined
}

const KEY = '$earlyRequests'
const addresses: string[] = []
let common = {}
let isStarting = true

export const earlyRequests = {
  /** The browser's `fetch`, which sends nothing again that the page has sent. */
  async fetch(address: string, request: RequestInit) {
    if (!isStarting || request.method) return fetch(address, request)
    const headers = new Headers(request.headers)
    const key = [address, ...headers].join()
    const { 'x-kivo-cookie': _, 'csrf-token': __, ...others } = Object.fromEntries(headers)
    common = others
    addresses.push(address)
    const replies = await globalThis.earlyReplies
    const reply = replies?.get(key)
    replies?.delete(key)
    return reply ?? fetch(address, request)
  },

  /** The first screen is there: from now on such a reply would be stale. */
  end() {
    if (!isStarting) return
    isStarting = false
    globalThis.earlyReplies = undefined
    const session = localStorage.getItem('$cookie')
    try {
      localStorage.setItem(KEY, JSON.stringify({ session, headers: common, addresses }))
    } catch {
      // Without room for it the next start takes a round longer.
    }
  },
}
