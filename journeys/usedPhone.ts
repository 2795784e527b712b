import type { World } from './world.ts'

/** They would lie over the tabs. */
export const withoutPopUps = ({ store }: Pick<World['service'], 'store'>) => {
  for (const picture of store.all('commercial')) store.remove('commercial', picture)
}

/** A phone on which a person has signed in before. */
export const usedPhone = async ({ phone, service }: World, number: string, os?: 'android') => {
  withoutPopUps(service)
  const deviceId = `web-of-${number}`
  const me = service.store.first('user', found => found.phone === number)?._id ?? ''
  const { sid, csrf } = service.sessions.open(undefined, { user: me, deviceId })
  const kept = { $deviceId: deviceId, $cookie: `light.sid=${sid}; Path=`, $csrftoken: csrf }
  return { ...(await phone({ os, kept })), me }
}
