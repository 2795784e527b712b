import { emitter } from '#/core/emitter/Emitter'
import { error } from '#/core/error/error'
import { localTableData } from '#/core/local/LocalTableData'
import { Nav } from '#/core/nav/Nav'
import { router } from '#/core/router/router'
import { state } from '#/core/state/AppState'
import type { JobKind } from '#contract'
import { lookingFor } from './lookingFor'

/** What the seeker has set up to look for, first come first. */
const findSetUp = async (): Promise<JobKind | undefined> => {
  const { user } = state
  const [hope, chanel, guest] = await Promise.all([
    lookingFor.wish(),
    lookingFor.subscription(),
    localTableData.get('user', { condition: { deviceId: user.deviceId } }),
  ])
  if (hope?._id) return 'employee'
  if (chanel?._id) return 'arbeit'
  return [guest?.setting?.job, user.setting?.job].find(job => job === 'itcase')
}

/** Opens the job-hunt tab with the list that fits, or the choice of a first kind of job. */
export const checkEmployeeBasicInfo = async (isNew = false) => {
  const from = router.currentScene()
  // What its first list begins with comes together with the answer whether there is one.
  const wishes = isNew ? lookingFor.wishes() : undefined
  wishes?.catch(() => {})
  try {
    const kind = await findSetUp()
    // Whoever has gone elsewhere since is not fetched back.
    if (router.currentScene() !== from) return
    if (kind) {
      router.open('personJobHunt', kind === 'employee' && wishes ? { kind, wishes } : { kind })
      emitter.emit('jobhuntKind', kind)
    } else {
      state.user.mod = 'first'
      void Nav.go('person')
    }
  } catch (failure) {
    await error.perform(failure)
  }
}
