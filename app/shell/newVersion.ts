import { net } from '#/core/net/NetClient'
import { host } from '#/platform/host'
import { os } from '#/platform/os'

/**
 * A screen could not be loaded, twice. A page that was open while the app got a new version finds no more of the old
 * one, although the server answers: then the new version begins.
 */
export const onScreenMissing = async () => {
  const isAnswered = await net.get('/api/version/get', { condition: { os, kind: 'new' } }, false).then(
    () => true,
    () => false,
  )
  if (isAnswered) host.restart()
}
