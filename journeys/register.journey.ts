import { deepEqual, equal } from 'node:assert/strict'
import type { Page } from 'playwright-core'
import { usedPhone } from './usedPhone.ts'
import { answerAll, next, PAUSE, pages, signUp, studied } from './wizard.ts'
import { journey, type World } from './world.ts'

const phone = '819012345678'
const lin = { name: '林晓', email: 'linxiao@kivo.example' }
const systems = ['ios', 'android'] as const

/** What the service holds of a seeker. */
const kept = ({ store }: World['service'], number = phone) => {
  const users = store.all('user', user => user.phone === number)
  const mine = ({ user }: { user?: string }) => user === users[0]?._id
  return {
    users,
    resumes: store.all('resume', mine),
    hopes: store.all('hope', mine),
    blocked: store.all('unlike', mine),
  }
}
const isHome = (page: Page) => page.getByRole('tab', { name: '首页' }).waitFor()

for (const os of systems) {
  journey(`a seeker answers every page on ${os}, goes back through all of them, and on the next day`, async world => {
    const { service } = world
    const person = await world.phone({ os })
    const { page, start } = person
    await signUp(person, service, phone)
    const all = pages(lin)
    const steps = Object.keys(all).map(Number)
    await answerAll(page, all, steps.slice(0, -1))

    const back = () => (os === 'android' ? page.goBack() : page.getByRole('button', { name: '返回' }).last().click())
    for (const step of steps.toReversed()) {
      await page
        .getByText(all[step]?.[0] ?? '')
        .first()
        .waitFor()
      if (step > 1) await back()
    }
    if (os === 'ios') equal(await page.getByRole('button', { name: '返回' }).count(), 0)
    else {
      await back()
      await page.locator('#left').waitFor()
    }

    await start()
    await page.getByRole('button', { name: '口译' }).first().waitFor()
    await next(page)
    await answerAll(page, all, [16])
    await isHome(page)

    const { users, resumes, hopes, blocked } = kept(service)
    deepEqual([users.length, resumes.length, hopes.length, blocked.length], [1, 1, 1, 1])
    const [{ name, email, emailConfirm, status }] = users as [Partial<(typeof users)[0]>]
    deepEqual([name, email, emailConfirm, status], [lin.name, lin.email, '1', '0003'])
  })
}

for (const os of systems)
  journey(`a student without an internship has the shortest road on ${os}`, async world => {
    const { service } = world
    const person = await world.phone({ os })
    const { page } = person
    await signUp(person, service, phone)
    const all = pages(lin)
    await answerAll(page, all, [1, 2, 3, 4])
    await page.getByText('非经验者').click()
    await page.getByText('离校-随时到岗').click()
    await next(page)
    await page.getByText('最近实习的公司名称').waitFor()
    await page.waitForTimeout(PAUSE)
    await page.getByText('暂无实习').click()
    await page.getByText('初中及以下').click()
    await next(page)
    await answerAll(page, { ...all, 12: ['你毕业于', studied] }, [12, 13, 14, 15, 16])
    await isHome(page)
    const { users, resumes, hopes } = kept(service)
    deepEqual([users[0]?.firstJob, resumes[0]?.experience, hopes.length], ['', undefined, 1])
  })

/** A seeker who has told all but what is left out. */
const nearlyDone = async (world: World, os: 'ios' | 'android', lacks: 'status' | 'hope') => {
  const { store } = world.service
  const { _id: user } = store.add('user', {
    ...{ phone, valid: 1, avatar: 'a', firstJob: '2020-04-01', setting: { identity: 'jobhunt' } },
    ...(lacks !== 'status' && { name: '林', birth: '1995-01-01', sex: 'F', status: '0003' }),
  })
  const job = { company: 'a', position: '0101', content: 'a', start: '2020-04', end: '至今', skill: [] }
  const school = { school: 'a', degree: '0005', start: '2010', end: '2014', major: 'a' }
  store.add('resume', { user, language: { japanese: '0002' }, experience: [job], education: [school] })
  if (lacks !== 'hope') store.add('hope', { user, position: '0101' })
  return usedPhone(world, phone, os === 'android' ? os : undefined)
}

journey('an address that belongs to somebody else is told, and corrected', async world => {
  const { page } = await nearlyDone(world, 'android', 'status')
  await answerAll(page, pages({ ...lin, email: 'zhou@kivo.example' }), [1, 2, 3, 4, 5])
  await page.getByText('当前邮箱已被其他用户绑定，请更换邮箱后重试。').waitFor()
  equal(kept(world.service).users[0]?.name, undefined)
  for (const sign of ['来日年份', '日语能力', '请填写你的邮箱地址']) {
    await page.goBack()
    await page.getByText(sign).waitFor()
  }
  await page.getByPlaceholder('请输入邮箱地址').fill(lin.email)
  for (const sign of ['日语能力', '来日年份', '当前身份']) {
    await next(page)
    await page.getByText(sign).waitFor()
  }
  await next(page)
  await isHome(page)
  equal(kept(world.service).users[0]?.email, lin.email)
})

journey('a registration whose answer is lost is pressed again, and makes one wish', async world => {
  const { page } = await nearlyDone(world, 'ios', 'hope')
  await page.route(
    '**/api/user/rgisterForC',
    async route => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  await answerAll(page, pages(lin), [13, 14, 15])
  await page.getByText('无法连接网络').waitFor()
  equal(kept(world.service).hopes.length, 1)
  await next(page)
  await isHome(page)
  const { users, resumes, hopes } = kept(world.service)
  deepEqual([users.length, resumes.length, hopes.length], [1, 1, 1])
})
