const duration = 5000

/**
 * Autoplay of a carousel. The first page is repeated after the last one, from which it jumps back unnoticed. `whenSeen`
 * runs a callback only while the pages are visible.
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
    /** Sets the number of pages. */
    count(pages: number) {
      dataLength = pages
      if (currentPage > pages) toFirst()
      start()
      return stop
    },
    /** Called when a page has stopped, after a swipe or by itself. */
    rest(page: number) {
      currentPage = page
      if (dataLength > 1 && page >= dataLength) toFirst()
    },
  }
}
