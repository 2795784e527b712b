import { UserBehaviorLog } from '#/core/behavior/UserBehaviorLog'
import { im } from '#/core/im/ImClient'
import { Nav } from '#/core/nav/Nav'
import { logout } from '#/core/signin/changeIdentity'
import { channel } from '#/platform/channel'
import { share } from '#/platform/files.web'
import { deny, grant } from '#/platform/permissions.web'

/**
 * What a page offers in its console as `kivo.…` to whoever tries the app out. Nothing of it is loaded before it is
 * asked for.
 */
export const consoleTools = {
  /** Tells the app what the phone's host would: kivo.raise('browser-open', { path: '…?position=…' }). */
  raise: (event: string, payload?: object) => channel.send(event, payload),
  /** Puts a file on the device: kivo.raise('share-file', { path: kivo.file('简历.pdf', '…') }). */
  file: (name: string, content: BlobPart) => share(name, content),
  /** Answers the system's next question about 'camera', 'photos', 'location' or 'notifications'. */
  deny: (permission: Parameters<typeof deny>[0]) => deny(permission),
  grant: (permission: Parameters<typeof grant>[0]) => grant(permission),
  /** kivo.refuse(2): the next two messages do not go out. */
  refuse(times = 1) {
    const { nim } = im
    if (!nim) return
    let left = times
    nim.sendText = ({ done }) => {
      left -= 1
      // The instance's own way of sending lies below.
      if (!left) Reflect.deleteProperty(nim, 'sendText')
      setTimeout(() => done(new Error('Refused by hand')))
    }
  },
  get im() {
    return im
  },
  /** Opens any screen by its key: await kivo.nav.go('region', {}) is what it answers. */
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
