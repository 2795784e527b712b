import { signedInPhone } from './signedInPhone.ts'
import type { World } from './world.ts'

/** Opens another seeker's post. */
export const openPost = async (world: World) => {
  const { store, people } = world.service
  const { page, me } = await signedInPhone(world, people.seeker)
  await page.getByRole('tab').first().waitFor()
  const { _id: id = '' } = store.first('post', ({ user }) => user !== me) ?? {}
  await page.evaluate(id => void kivo.nav.go('informationDetail', { id }), id)
  return { page, me, id }
}
