import { usedPhone } from './usedPhone.ts'
import { journey } from './world.ts'

journey('a seeker and a recruiter talk about a position', async world => {
  const { people } = world.service
  const seeker = await usedPhone(world, people.seeker)
  const recruiter = await usedPhone(world, people.recruiter, 'android')
  const [lin, sato] = [seeker.page, recruiter.page]
  await Promise.all([lin, sato].map(page => page.waitForFunction(() => kivo.im.status)))
  const position = {
    _id: 'p1',
    name: '店长候补（新宿店）',
    type: '0',
    bonus: true,
    salary: '25万-30万',
    experience: '1-3年',
    city: '东京都',
    station: '新宿駅',
    language: { japanese: 'N2' },
    bossName: '佐藤健太',
    updateDate: '今天',
  }
  await lin.evaluate(params => void kivo.nav.goLoosely('chat', params), {
    user: { _id: recruiter.me, name: '佐藤健太', position: '人事担当', company: '株式会社ツキハネリ' },
    mod: 'jobhunt',
    toPage: true,
    position,
  })
  await lin.getByPlaceholder('メッセージを入力').fill('您好，请问还在招聘吗？')
  await lin.keyboard.press('Enter')
  await lin.getByText('您好，请问还在招聘吗？').waitFor()
  await sato.evaluate(params => void kivo.nav.goLoosely('chat', params), {
    user: { _id: seeker.me, name: '林悦', position: '销售' },
  })
  await sato.getByText('您好，请问还在招聘吗？').waitFor()
  await sato.getByText('请求简历').click()
  await sato.getByText('确定', { exact: true }).click()
  await lin.getByText('想要一份您的附件简历').waitFor()
  await world.shot(lin, 'chat-seeker')
  await sato.getByLabel('更多').click()
  await sato.waitForTimeout(600)
  await world.shot(sato, 'chat-recruiter')
  await lin.getByLabel('表情').click()
  await lin.waitForTimeout(600)
  await world.shot(lin, 'chat-emoji')
})
