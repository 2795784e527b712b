import { launch } from './phone'
import { startService } from './service'

const pause = (time: number) => new Promise<void>(done => setTimeout(done, time))

test('a closed pop-up and a closed dialog leave no layer above the tabs, and a recruiter can sign out', async () => {
  const service = await startService({ fullTime: false })
  const phone = await launch()
  await phone.signIn(service, '819000000002')
  // On a busy machine the picture is late: then it opens when the tab is entered again.
  const picture = phone.sees('关闭')
  while (!(await Promise.race([picture, pause(10_000)]))) {
    await phone.press('消息')
    await phone.press('招聘')
  }
  await phone.press('关闭')
  await phone.press('社員')
  await phone.sees('还没有发布过社员职位，请先发布职位！')
  await phone.press('取消')
  await phone.press('个人')
  await phone.press('设置')
  await phone.press('退出登录')
  await phone.sees('确定要退出登录吗?')
  await phone.press('确定')
  await phone.sees('登录/注册')
})
