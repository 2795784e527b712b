import { equal, match, ok } from 'node:assert/strict'
import type { Page } from 'playwright-core'
import { usedPhone } from './usedPhone.ts'
import { journey } from './world.ts'

const stored = (page: Page) => page.evaluate(() => JSON.stringify(localStorage))

/** What the phone's host would tell the app. */
const raise = (page: Page, event: string, path?: string) =>
  page.evaluate(([name, given]) => Reflect.get(globalThis, 'kivo').raise(name, { path: given }), [event, path])

journey('who has signed in before starts where they belong, and leaves no secret lying about', async world => {
  const { page, start, log, secrets } = await usedPhone(world, world.service.people.seeker)
  await page.getByRole('tab', { name: '首页' }).waitFor()
  await start()
  await page.getByRole('tab', { name: '首页' }).waitFor()
  await world.shot(page, 'start-seeker')
  await page.waitForFunction(() => localStorage.getItem('$imtoken'))
  const { store } = world.service
  const left = (await stored(page)) + log.join() + JSON.stringify(store.all('log'))
  const tokens = store.all('secret').flatMap(({ imToken }) => imToken ?? [])
  equal(tokens.length, 1)
  for (const secret of [...secrets, ...tokens]) ok(!left.includes(secret))

  const recruiter = await usedPhone(world, world.service.people.recruiter, 'android')
  await recruiter.page.getByRole('tab', { name: '招聘' }).waitFor()
})

journey('a session that the server no longer knows makes room for a guest', async world => {
  const { page, start } = await usedPhone(world, world.service.people.seeker)
  await page.getByRole('tab', { name: '首页' }).waitFor()
  for (const session of world.service.store.all('session')) world.service.sessions.end(session)
  await start()
  await page.getByText('我要找工作').waitFor()
  await page.waitForFunction(() => !localStorage.getItem('$cookie'))
})

journey('a start without the server offers another one', async world => {
  const { page, start } = await usedPhone(world, world.service.people.seeker)
  await page.getByRole('tab', { name: '首页' }).waitFor()
  await page.route('**/api/**', route => route.abort())
  await start()
  await page.getByText('网络链接失败').waitFor()
  await world.shot(page, 'start-down')
  await page.unroute('**/api/**')
  await page.getByText('重新加载').click()
  await page.getByRole('tab', { name: '首页' }).waitFor()
})

journey('an app that is too old says so and nothing else', async world => {
  const { page, start } = await world.phone()
  await start('version=0.9.0')
  await page.getByText('发现新版本').waitFor()
  await world.shot(page, 'start-old')
  equal(await page.getByText('我要找工作').count(), 0)
  match(await page.locator('body').innerText(), /立即更新/)
})

journey('on Android nothing starts before the person has agreed to the terms', async ({ phone }) => {
  const { page, start } = await phone({ os: 'android' })
  const asked: string[] = []
  page.on('request', request => asked.push(request.url()))
  await start('consent=wait')
  await page.waitForFunction(() => 'kivo' in globalThis)
  await page.waitForTimeout(500)
  equal(asked.filter(address => address.includes('/api/')).length, 0)
  await raise(page, 'agree-policy')
  await page.getByText('我要找工作').waitFor()
})

journey('a link and a shared file find their way into the app', async world => {
  const { store, people } = world.service
  const { page } = await usedPhone(world, people.seeker)
  await page.getByRole('tab', { name: '首页' }).waitFor()
  const [first, second] = store.all('position', ({ type, status }) => type === '0' && status === '0')
  for (const position of [first, second]) {
    await raise(page, 'browser-open', `https://kivo.invalid/open?position=${position?._id}`)
    await page.getByText('jobSummary').waitFor()
  }
  await world.shot(page, 'link')

  const path = await page.evaluate(() => Reflect.get(globalThis, 'kivo').file('简历 2025.pdf', '%PDF-1.7 …'))
  await raise(page, 'share-file', path)
  await page.getByText('上传附件成功').waitFor()
  const me = store.first('user', ({ phone }) => phone === people.seeker)?._id
  const resume = store.first('resume', ({ user }) => user === me)
  equal(resume?.attach?.at(-1)?.name, '简历 2025.pdf')
})
