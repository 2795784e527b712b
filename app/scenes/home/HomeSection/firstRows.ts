import { net } from '#/core/ServiceHub'
import { preloadable } from '#/core/utils/preloadable'
import { nextPaint } from '#/core/utils/startPhases'

/** Rows of a block; the others are on a page of their own. */
const ROWS = 5
export const first = { skip: 0, limit: ROWS }

const ask = (waiting = false) => net.get('/api/homepage/employeeList', first, waiting)
const early = preloadable(() => ask())

/** First rows of the home tab, which may be requested before the tab opens. */
export const firstRows = {
  ahead: early.ahead,
  take(waiting: boolean) {
    const answer = early.taken()
    // If the rows arrive before the page, wait for its first paint, which is faster without them.
    return answer ? nextPaint().then(() => answer) : ask(waiting)
  },
}
