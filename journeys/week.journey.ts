import type { Page } from 'playwright-core'
import { makeCard } from './card.ts'
import { askForCode, codeFor, enterCode } from './codes.ts'
import { fillIn } from './positions.ts'
import { until } from './until.ts'
import { usedPhone } from './usedPhone.ts'
import { answerAll, isHome, newcomer, pages, signUp, studied } from './wizard.ts'
import { journey, type World } from './world.ts'

const founder = '819000088888'
const itCase = '旅行予約アプリの開発'
const strength = '会说四种语言'
const firstDay = '第一天上班，大家都很亲切！'

const seen = (page: Page, text: string | RegExp) => page.getByText(text, { exact: true })
const press = (page: Page, text: string | RegExp) => seen(page, text).last().click()
const back = (page: Page) => page.getByLabel('返回').filter({ visible: true }).last().click()
// The first tab has much to draw.
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).last().click({ timeout: 60_000 })
const write = async (page: Page, text: string) => {
  const input = page.getByRole('textbox').filter({ visible: true }).last()
  await input.fill(text)
  await input.press('Enter')
}
const agree = async (page: Page) => {
  await press(page, '确定')
  await page.getByTestId('dialog').waitFor({ state: 'detached' })
}

/** Several phones at once have much to draw. */
const enter = async (world: World, number: string) => {
  const { page, context } = await usedPhone(world, number)
  context.setDefaultTimeout(40_000)
  return page
}

/** Those who review what is handed in have said yes. */
const publish = ({ store }: World['service']) => {
  for (const position of store.all('position', ({ status, boss }) => status === '4' && boss === me(store, founder)))
    store.update('position', position, { status: '0', invalidTime: '2099-01-01T00:00:00.000Z' })
}
const me = (store: World['service']['store'], number: string) =>
  store.first('user', ({ phone }) => phone === number)?._id ?? ''

/** A company, a position and an hourly job. */
const found = async (world: World) => {
  const { page } = await world.phone()
  await press(page, '我要招聘')
  await askForCode(page, founder)
  await seen(page, '已向您的手机8888发送验证码').waitFor()
  await enterCode(page, await codeFor(world.service, founder))
  await makeCard(page, world)
  await press(page, '招聘社员工作')
  await fillIn(page, { name: '旅行社客服', also: /^经验要求/, pay: '25万' })
  await press(page, '提交审核')
  await tab(page, '時給')
  await press(page, '确定')
  await fillIn(page, { name: '周末电话客服', also: /^工作制度/, pay: '1200円' })
  await press(page, '提交审核')
  await page.getByRole('tab', { name: '時給', selected: true }).waitFor()
  return page
}

/** A newcomer who looks for such work, and was at the engineer's school. */
const register = async (world: World) => {
  const person = await world.phone()
  const { page } = person
  await signUp(person, world.service, newcomer.phone)
  const all = pages(newcomer)
  const own: typeof all = {
    ...all,
    12: [
      '你毕业于',
      async () => {
        await page.getByPlaceholder('请输入', { exact: true }).fill('日语')
        await studied(page)
        await page.getByPlaceholder('请输入你的毕业学校名称').fill('青葉台国際大学')
      },
    ],
    13: ['你的期望职位', () => page.getByRole('radio', { name: '客服' }).click()],
    15: ['自定义', () => press(page, '电话客服')],
  }
  await answerAll(page, own, Object.keys(own).map(Number))
  await isHome(page)
  return page
}

const uploadResume = async (page: Page, { address }: World['service']) => {
  await press(page, '上传新附件')
  await press(page, '电脑上传')
  const form = new FormData()
  form.append('code', ((await page.getByText(/^输入验证码/).textContent()) ?? '').slice(-6))
  form.append('files', new Blob(['%PDF-1.4'], { type: 'application/pdf' }), '林晓的简历.pdf')
  await fetch(`${address}/api/file/add`, { method: 'POST', body: form })
  await back(page)
  await seen(page, '林晓的简历.pdf').waitFor()
  await back(page)
}

journey('a newcomer finds the work of a new company, sends a resume and is invited', async world => {
  const { service, shot } = world
  const [boss, lin] = await Promise.all([found(world), register(world)])
  publish(service)

  // She finds the work, and the recruiter finds her.
  await tab(lin, '求职')
  await lin.getByRole('button', { name: '搜索' }).click()
  await write(lin, '旅行社客服')
  await shot(lin, 'week-found')
  await lin.getByRole('button').filter({ hasText: '旅行社客服' }).last().click()
  await press(lin, '立即沟通')
  await lin.getByPlaceholder('メッセージを入力').waitFor()
  await write(lin, '您好，我对这个职位很感兴趣。')
  await press(lin, '发送简历')
  await press(lin, '前往')
  await uploadResume(lin, service)
  await press(lin, '发送简历')
  await press(lin, '林晓的简历.pdf')

  await tab(boss, '招聘')
  await tab(boss, '社員')
  await seen(boss, '林女士').first().click()
  await seen(boss, '求职期望').waitFor()
  await shot(boss, 'week-candidate')
  await boss.getByText(/立即沟通|继续沟通/).click()
  await seen(boss, '林晓的简历.pdf').waitFor()
  await press(boss, '邀约面试')
  await boss.getByLabel('确定').click()
  await agree(boss)
  await seen(lin, '同意').first().click()
  await seen(boss, '林女士同意接收了面试邀请').waitFor()
  await shot(boss, 'week-invited')
  await back(boss)
  await back(boss)
})

/** The same recruiter and seeker some days later. */
const later = ({ store, people }: World['service']) => {
  const company = store.add('company', { name: '株式会社ソラノハシ', shortName: '', industry: '07', status: '0' })._id
  const card = { name: '陈晓', position: '人事经理', company, status: '0', avatar: '' }
  const boss = store.add('user', { phone: founder, valid: 1, name: '陈晓', card, setting: { identity: 'recruit' } })._id
  const like = (type: string) => {
    const { _id, createAt, updateAt, ...example } =
      store.first('position', found => found.type === type && found.status === '0') ?? store.add('position', {})
    const open = { status: '0', invalidTime: '2099-01-01T00:00:00.000Z' } as const
    return { ...example, ...open, boss, company, createBy: boss }
  }
  store.add('position', { ...like('0'), positionType: '0101' })
  const everywhere = { workPlace: true, city: '', station: '', address: { address: '', number: '' } }
  store.add('position', { ...like('2'), ...everywhere, name: itCase, to: { business: true, personal: true } })

  const user = store.add('user', {
    ...{ phone: newcomer.phone, valid: 1, name: newcomer.name, sex: 'F', birth: '1996-04-01', firstJob: '2020-04-01' },
    ...{ avatar: '', status: '0003', employee: true, arbeit: true, setting: { identity: 'jobhunt' } },
  })._id
  const { education = [] } = store.first('resume', found => found.user === me(store, people.engineer)) ?? {}
  const job = { company: 'ツキミ貿易', position: '0101', content: '客服', start: '2020-04', end: '至今', skill: [] }
  store.add('resume', {
    user,
    visible: true,
    vantage: strength,
    language: { japanese: '0002' },
    experience: [job],
    education,
  })
  store.add('hope', { user, position: '0101' })
}

journey('an engineer answers a case; a partner takes it up, and offers somebody', async world => {
  const { service, shot } = world
  const { store, people } = service
  later(service)
  const boss = await enter(world, founder)
  const engineer = await enter(world, people.engineer)
  const partner = await enter(world, people.recruiter)

  // The engineer answers the case, which can be done from everywhere.
  await tab(engineer, '求职')
  await engineer.getByRole('button', { name: '搜索' }).waitFor()
  await press(engineer, 'IT案件')
  await engineer.getByRole('button', { name: '搜索' }).click()
  await write(engineer, itCase)
  await seen(engineer, '陈晓@株式会社ソラノハシ').waitFor()
  await shot(engineer, 'week-case')
  await press(engineer, itCase)
  await press(engineer, '直ちに連絡')
  await engineer.getByPlaceholder('メッセージを入力').waitFor()
  await seen(engineer, itCase).waitFor()
  await write(engineer, 'はじめまして。Javaの経験が長いです。')

  // A partner takes it up, and offers somebody.
  await tab(partner, 'IT協力')
  await press(partner, '協力会社案件')
  await press(partner, itCase)
  await press(partner, '案件の所属会社に連絡')
  await partner.getByLabel('更多').filter({ visible: true }).last().click()
  await press(partner, '自社人材')
  const talent = store.first('itTalent', found => found.boss === me(store, people.recruiter) && found.status === '0')
  const offered = talent?.name ?? ''
  await press(partner, offered)
  await partner.getByTestId('confirm').getByText('確定').click()
  await partner.getByPlaceholder('メッセージ').waitFor()

  await tab(boss, '消息')
  await seen(boss, 'はじめまして。Javaの経験が長いです。').waitFor()
  await shot(boss, 'week-chats')
  await boss.getByText(/^周明哲@/).click()
  await seen(boss, offered).waitFor()
  await shot(boss, 'week-offer')
  await back(boss)
})

journey(
  'two seekers become friends; one hides and is found no more, the other one leaves, and so does what they wrote',
  async world => {
    const { service, shot } = world
    const { store, people } = service
    later(service)
    const [recruiter, leaver] = [me(store, founder), me(store, people.engineer)]
    store.add('message', { from: recruiter, to: leaver, isShow: true })
    const [boss, lin, engineer] = [
      await enter(world, founder),
      await enter(world, newcomer.phone),
      await enter(world, people.engineer),
    ]
    await seen(boss, strength).waitFor()

    // Two who were at one school become friends; one tells of the first day.
    await tab(lin, '人脉')
    await press(lin, '校友')
    await press(lin, '陈浩宇')
    await seen(lin, '教育履历').waitFor()
    await press(lin, '加好友')
    await lin.getByLabel('发送添加好友申请').fill('您好，我们是校友')
    await press(lin, '发送')
    await seen(lin, '已申请').waitFor()
    await back(lin)
    await tab(engineer, '人脉')
    await press(engineer, '我的好友')
    await press(engineer, '好友申请')
    await press(engineer, newcomer.name)
    await press(engineer, '通过好友申请')
    await engineer.getByPlaceholder('新消息').waitFor()
    for (const _ of ['chat', 'card', 'requests', 'friends']) await back(engineer)
    await press(engineer, '动态')
    await engineer.getByLabel('发动态').click()
    await engineer.getByLabel('这一刻的想法...').fill(firstDay)
    await press(engineer, '发布')
    await seen(engineer, firstDay).waitFor()
    await press(lin, '动态')
    await seen(lin, firstDay).waitFor()
    await shot(lin, 'week-first-day')

    await tab(lin, '个人')
    await press(lin, '设置')
    await press(lin, '隐私设置')
    await lin.getByRole('switch', { name: '隐藏在线简历' }).click()
    await press(lin, '确定')
    await until(async () => !store.first('resume', ({ user }) => user === me(store, newcomer.phone))?.visible)
    await press(boss, '热门')
    await seen(boss, strength).waitFor({ state: 'detached' })

    await tab(engineer, '个人')
    await press(engineer, '设置')
    await press(engineer, '账号与绑定')
    await press(engineer, '注销账号')
    await press(engineer, '确定')
    await until(async () => store.byId('user', leaver)?.valid === 0)
    await tab(boss, '消息')
    await boss.getByText(/已注销/).waitFor()
    await shot(boss, 'week-left')
    await back(lin)
    await back(lin)
    await tab(lin, '人脉')
    await seen(lin, firstDay).waitFor({ state: 'detached' })
    await shot(lin, 'week-feed')
  },
)
