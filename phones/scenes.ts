import type * as Router from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'
import type * as Table from '#/scenes/scenes'
import { given } from './given'
import { launch } from './phone'
import type { Service } from './service'

const areasOfRecruiters = ['corp', 'recruit', 'publish', 'resource', 'candidate']

/** Opens every scene of one side, one after the other, and answers the keys of those that could not be drawn. */
export const undrawn = async (service: Service, number: string, isRecruiter: boolean) => {
  const phone = await launch()
  await phone.agree()
  await phone.press('我要招聘')
  await phone.signIn(service, number)
  await phone.sees('消息')

  const { router } = jest.requireActual<typeof Router>('#/core/router/router')
  const { scenes } = jest.requireActual<typeof Table>('#/scenes/scenes')
  const params: { [Key in SceneKey]?: object } = given()
  const failed: string[] = []
  const ofRecruiters = areasOfRecruiters.flatMap(area =>
    Object.values<object>(jest.requireActual(`#/scenes/${area}/scenes`)).flatMap(Object.keys),
  )
  const own = (Object.keys(scenes) as SceneKey[]).filter(key => ofRecruiters.includes(key) === isRecruiter)
  for (const key of own) {
    router.open(key, params[key])
    await new Promise(done => setTimeout(done, 200))
    if (phone.texts().includes('页面显示出错了')) {
      failed.push(key)
      await phone.press('重新加载')
      await new Promise(done => setTimeout(done, 500))
    }
    router.back(1)
  }
  return failed
}
