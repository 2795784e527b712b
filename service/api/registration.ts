import type { ServerUser } from '../../contract/index.ts'
import type { SignedInHandlers } from '../handler.ts'
import { fields } from '../records/input.ts'
import { addOne, updateOne } from '../rights/resource.ts'
import { updateMe } from './user.ts'

export const registrationSignedIn = {
  /** What a new seeker has filled in, whole or not at all. Sent again it changes what is there. */
  'POST /api/user/rgisterForC': (body, asked) => {
    const { store, me } = asked
    const { resumeData, hopeData, userData } = fields(body.data)
    return store.together(() => {
      const user = updateMe({ data: userData }, asked) as ServerUser
      addOne(store, 'resume', resumeData, me)
      const hope = store.of('hope', 'user', me._id)[0]
      if (hope) {
        updateOne(store, 'hope', { id: hope._id, data: hopeData }, me)
      } else if (Object.keys(fields(hopeData)).length) {
        addOne(store, 'hope', hopeData, me)
        // Whoever wishes for a position shows in the list for it, until they switch it off.
        return store.update('user', user, { employee: true }) as ServerUser
      }
      return user
    })
  },
} satisfies SignedInHandlers
