import { log, net } from '#/core/ServiceHub'
import { channel } from '#/platform/channel'
import type { AppModel } from './AppModel'
import { browserOpen } from './links'
import { shareFile } from './sharedFile'

/** What the phone's host tells: the path of a file or the address of a link. */
const withPath = (handle: (event: { path: string }) => unknown) => (event?: unknown) => {
  const path = event instanceof Object && 'path' in event ? event.path : undefined
  if (typeof path === 'string') handle({ path })
}

/** Hears what the phone's host reports: a push notice, a file shared into the app, a link that opened it. */
export const addNoticeListener = (app: AppModel) => {
  const sync = () => void app.syncUnread().catch(log.error)
  app.noticeListener = channel.listen('receive-notice', sync)
  app.shareFileListener = channel.listen(
    'share-file',
    withPath(event => shareFile(app, event)),
  )
  app.browserOpenListener = channel.listen(
    'browser-open',
    withPath(event => browserOpen(app, event)),
  )
  sync()
}

export const removeNoticeListener = ({ noticeListener, shareFileListener, browserOpenListener }: AppModel) => {
  for (const listener of [noticeListener, shareFileListener, browserOpenListener]) listener?.remove()
}

const COVERAGE_PAUSE = 5000

/** A build that counts which of its lines have run tells the server so again and again; any other has nothing to tell. */
export const collectCoverage = () => {
  const covered: unknown = Reflect.get(globalThis, '__coverage__')
  if (covered instanceof Object)
    setInterval(() => net.post('/api/account/coverage', covered, false).catch(log.debug), COVERAGE_PAUSE)
}
