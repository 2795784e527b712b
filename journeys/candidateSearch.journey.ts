import { ok } from 'node:assert/strict'
import { signedInPhone } from './signedInPhone.ts'
import { until } from './until.ts'
import { journey } from './world.ts'

journey('a recruiter searches for seekers by age, and filters them by their level of Japanese', async world => {
  const { page } = await signedInPhone(world, world.service.people.recruiter)
  await page.getByRole('button', { name: '搜索' }).click()
  const found = page.getByRole('button').filter({ hasText: '岁' })
  const isOld = (card: string, from: number, to: number) => {
    const age = Number(card.match(/(\d+)岁/)?.[1])
    return age >= from && age <= to
  }

  await page.getByRole('button', { name: '年齢 不限' }).click()
  const youngest = page.getByRole('slider').first()
  await until(async () => {
    await page.getByText('30', { exact: true }).click()
    return (await youngest.getAttribute('aria-valuetext')) === '30'
  })
  await page.getByLabel('确定').click()
  await page.getByRole('button', { name: '年齢 30 ~ 40' }).waitFor()
  await page.getByText('立即搜索').click()
  await found.first().waitFor()
  ok((await found.allTextContents()).every(card => isOld(card, 30, 40)))

  await page.getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: 'N1合格' }).click()
  await page.getByText('确定').click()
  await found.filter({ hasText: '日语N2合格' }).first().waitFor({ state: 'detached' })
  ok((await found.allTextContents()).every(card => card.includes('日语N1合格')))
  await world.shot(page, 'candidates')

  await page.getByRole('button', { name: '取消' }).click()
  await page.getByRole('button', { name: '年齢 30 ~ 40' }).waitFor()
})
