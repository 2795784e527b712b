import { router } from '#/core/router/router'
import { emitter, error, localTableData, nav, net } from '#/core/ServiceHub'
import type { JobKind } from '#contract'
import type { AppModel } from './AppModel'

/** What the seeker has set up to look for, first come first: a registered one's is on the server, a guest's here. */
const findSetUp = async ({ user }: AppModel): Promise<JobKind | undefined> => {
  const device = { condition: { deviceId: user.deviceId } }
  const mine = { condition: { user: user._id } }
  const [hope, chanel, guest] = await Promise.all([
    user.phone ? net.get('/api/hope/get', mine, false) : localTableData.get('hope', device),
    user.phone ? net.get('/api/chanel/get', mine, false) : localTableData.get('chanel', device),
    localTableData.get('user', device),
  ])
  if (hope?._id) return 'employee'
  if (chanel?._id) return 'arbeit'
  return [guest?.setting?.job, user.setting?.job].find(job => job === 'itcase')
}

/** Opens the job-hunt tab with the list that fits, or the choice of a first kind of job. */
export const checkEmployeeBasicInfo = async (app: AppModel) => {
  const from = router.currentScene()
  try {
    const kind = await findSetUp(app)
    // Whoever has gone elsewhere since is not fetched back.
    if (router.currentScene() !== from) return
    if (kind) {
      router.open('personJobHunt', { kind })
      emitter.emit('jobhuntKind', kind)
    } else {
      app.user.mod = 'first'
      void nav.go('person')
    }
  } catch (failure) {
    await error.perform(failure)
  }
}
