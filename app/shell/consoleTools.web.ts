import { UserBehaviorLog } from '#/core/behavior/UserBehaviorLog'
import { im } from '#/core/im/ImClient'
import { Nav } from '#/core/nav/Nav'
import { logout } from '#/core/tool'
import { channel } from '#/platform/channel'
import { share } from '#/platform/files.web'
import { deny, grant } from '#/platform/permissions.web'

/** Debugging tools in the browser's console, as `kivo.…`. Lazy. */
export const consoleTools = {
  /** Simulates an event of the phone's host: kivo.raise('browser-open', { path: '…?position=…' }). */
  raise: (event: string, payload?: object) => channel.send(event, payload),
  /** Creates a file on the device: kivo.raise('share-file', { path: kivo.file('简历.pdf', '…') }). */
  file: (name: string, content: BlobPart) => share(name, content),
  /** Answers the next permission dialog for 'camera', 'photos', 'location' or 'notifications'. */
  deny: (permission: Parameters<typeof deny>[0]) => deny(permission),
  grant: (permission: Parameters<typeof grant>[0]) => grant(permission),
  /** kivo.refuse(2): the next two messages fail. */
  refuse(times = 1) {
    const { nim } = im
    if (!nim) return
    let left = times
    nim.sendText = ({ done }) => {
      left -= 1
      // Restores the original method.
      if (!left) Reflect.deleteProperty(nim, 'sendText')
      setTimeout(() => done(new Error('Refused by hand')))
    }
  },
  get im() {
    return im
  },
  /** Opens any screen by its key: `await kivo.nav.go('region', {})` resolves with its result. */
  get nav() {
    return Nav
  },
  get logout() {
    return logout
  },
  get UserBehaviorLog() {
    return UserBehaviorLog
  },
}

Object.assign(globalThis, { kivo: consoleTools })
