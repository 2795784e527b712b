import { phone } from '#/platform/phone'

const duration = 5000

/**
 * Turns pages that lie side by side, the first of them once more behind the last: from there it goes back to the
 * beginning unseen. `whenSeen` runs what it is handed if they are in sight.
 */
export const createAutoplay = (
  move: (page: number, animated: boolean) => void,
  whenSeen: (turn: () => void) => void,
) => {
  let currentPage = 0
  let dataLength = 0
  let timer: ReturnType<typeof setInterval> | undefined

  const stop = () => clearInterval(timer)
  const toFirst = () => {
    move(0, false)
    currentPage = 0
  }
  const next = () => {
    if (currentPage >= dataLength) toFirst()
    currentPage += 1
    move(currentPage, true)
  }
  const start = () => {
    stop()
    if (dataLength > 1) timer = setInterval(whenSeen, duration, next)
  }

  return {
    start,
    stop,
    /** So many pages are there from now on. */
    count(pages: number) {
      dataLength = pages
      if (currentPage > pages) toFirst()
      start()
      const listener = phone.onActivity(state => (state === 'active' ? start() : stop()))
      return () => {
        stop()
        listener.remove()
      }
    },
    /** This page has come to rest, by itself or under a finger. */
    rest(page: number) {
      currentPage = page
      if (dataLength > 1 && page >= dataLength) toFirst()
    },
  }
}
