import { codeOf } from '#/core/error/CustomError'
import { helper, log, net } from '#/core/ServiceHub'
import { pageRequires } from '#/core/signin/PageRequest'
import { CodeDictionary } from '#/data/CodeDictionary'
import type { AppModel } from './AppModel'

/** The person has arrived: nothing of how the launch went is left to tell. */
const arrived = <Scene>(app: AppModel, scene: Scene) => {
  delete app.user.mod
  return scene
}

/** Left work or employed, as opposed to a student. */
const hasWorked = (status: string) => CodeDictionary['4002'].get(status)?.sort === '0002'

const hasWholeProfile = async (id: string) => {
  const mine = { condition: { user: id } }
  const [user, resume, hopes] = await Promise.all([
    net.get('/api/user/get', { id }),
    net.get('/api/resume/get', mine, false),
    net.get('/api/hope/list', mine, false),
  ])
  if (!hopes?.items?.length || !resume?.education?.length || !user?.status) return false
  return !hasWorked(user.status) || Boolean(resume.experience?.length && user.firstJob)
}

/** Back to the web page that sent the person to sign in, past what it needs to know first. */
const pageScene = async ({ user, webviewToPage }: AppModel) => {
  if (!user.name && pageRequires('basicInformation')) return 'webviewBasic'
  if (!user.name && pageRequires('itBasicInformation')) return 'webviewItBasic'
  const missing = await helper.checkResumeInfo(webviewToPage?.require ?? [])
  return missing === 'success' ? 'webview' : missing
}

const seekerScene = async (app: AppModel) => {
  const { _id, name } = app.user
  if (!net.cookie) return arrived(app, 'homepage')
  app.isPerfect = true
  if (app.toItBasic && !name) {
    app.toItBasic = false
    return 'itBasicInformation'
  }
  if (app.webview) {
    app.webview = false
    return pageScene(app)
  }
  if (!name || (_id && !(await hasWholeProfile(_id)))) return 'CRegister'
  app.isPerfect = false
  return arrived(app, 'homepage')
}

const recruiterScene = async (app: AppModel) => {
  const { _id, card } = app.user
  if (!net.cookie) {
    app.user.mod = 'init'
    return 'main'
  }
  const position = await net.get('/api/position/get', { condition: { boss: _id } }, false)
  if (!card?.name) return 'cardV2'
  return position?._id ? arrived(app, 'recruit') : 'corp'
}

/** The scene that the person's state asks for. It never fails: a failure is a state, too. */
export const checkBasicInfo = async (app: AppModel) => {
  try {
    const { identity } = app.user.setting ?? {}
    if (identity === 'jobhunt') return await seekerScene(app)
    if (identity === 'recruit') return await recruiterScene(app)
    return identity ? arrived(app, identity) : 'main'
  } catch (failure) {
    log.error(failure)
    const code = codeOf(failure)
    Object.assign(app.user, code === 401 ? { mod: 'init' } : { mod: 'initCatch', catchCode: code })
    return 'main'
  }
}
