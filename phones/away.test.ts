import type * as Router from '#/core/router/router'
import { launch } from './phone'
import { startService } from './service'

const words = '在东京找到工作啦'

test('a phone that ends the app while a photo for a post is taken brings back what was written', async () => {
  const service = await startService()
  const phone = await launch()
  await phone.agree()
  await phone.press('我要招聘')
  await phone.signIn(service, '819000000001')
  await phone.sees('热门职位')
  const { router } = jest.requireActual<typeof Router>('#/core/router/router')
  router.open('publishInformation')
  await phone.enter(/^这一刻/, words)
  phone.leave()
  await phone.close()

  const again = await launch()
  await again.sees(words)
  await again.close()
  await service.stop()
})

test('so it does where an entry of the resume is being corrected, which is left without a question', async () => {
  const service = await startService()
  const phone = await launch({ isNew: true })
  await phone.agree()
  await phone.press('我要招聘')
  await phone.signIn(service, '819000000001')
  await phone.sees('热门职位')
  const { router } = jest.requireActual<typeof Router>('#/core/router/router')
  router.open('resume', {})
  await phone.press('禾木餐饮管理有限公司')
  await phone.enter(/禾木/, '禾木餐饮东京')
  phone.leave()
  await phone.close()

  const again = await launch()
  await again.press('禾木餐饮管理有限公司')
  await again.sees('禾木餐饮东京')
  await again.close()
  await service.stop()
})
