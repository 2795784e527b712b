import type { World } from './world.ts'

/** A phone on which a person has signed in before. */
export const usedPhone = async ({ phone, service }: World, number: string, os?: 'android') => {
  // It would lie over the recruiter's tabs.
  for (const picture of service.store.all('commercial')) service.store.remove('commercial', picture)
  const deviceId = `web-of-${number}`
  const me = service.store.first('user', found => found.phone === number)?._id ?? ''
  const { sid, csrf } = service.sessions.open(undefined, { user: me, deviceId })
  const kept = { $deviceId: deviceId, $cookie: `light.sid=${sid}; Path=`, $csrftoken: csrf }
  return { ...(await phone({ os, kept })), me }
}
