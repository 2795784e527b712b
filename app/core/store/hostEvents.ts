import { Log } from '#/core/log/Log'
import { net } from '#/core/net/NetClient'
import { state } from '#/core/state/AppState'
import { channel } from '#/platform/channel'
import { browserOpen, openPendingLink } from './links'
import { syncUnread } from './messages'
import { shareFile } from './sharedFile'

/** What the phone's host tells: the path of a file or the address of a link. */
const withPath = (handle: (event: { path: string }) => unknown) => (event?: unknown) => {
  const path = event instanceof Object && 'path' in event ? event.path : undefined
  if (typeof path === 'string') handle({ path })
}

/** Hears what the phone's host reports: a push notification, a file shared into the app, a deep link. */
export const addNoticeListener = () => {
  const sync = () => void syncUnread().catch(Log.error)
  state.noticeListener = channel.listen('receive-notice', sync)
  state.shareFileListener = channel.listen(
    'share-file',
    withPath(event => shareFile(event)),
  )
  state.browserOpenListener = channel.listen(
    'browser-open',
    withPath(event => browserOpen(event)),
  )
  openPendingLink().catch(Log.error)
  sync()
}

export const removeNoticeListener = () => {
  const { noticeListener, shareFileListener, browserOpenListener } = state
  for (const listener of [noticeListener, shareFileListener, browserOpenListener]) listener?.remove()
}

const COVERAGE_INTERVAL_MS = 5000

/** A build that counts which of its lines have run tells the server so again and again; any other has nothing to tell. */
export const collectCoverage = () => {
  const covered: unknown = Reflect.get(globalThis, '__coverage__')
  if (covered instanceof Object) {
    setInterval(() => net.post('/api/account/coverage', { ...covered }, false).catch(Log.debug), COVERAGE_INTERVAL_MS)
  }
}
