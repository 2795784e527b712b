import { equal } from 'node:assert/strict'
import type { Page } from 'playwright-core'
import { closePopUp, signedInPhone } from './signedInPhone.ts'
import { until } from './until.ts'
import { journey, type World } from './world.ts'

/** Helpers for lists of candidates. */
const peopleOf = (page: Page) => {
  const visible = { visible: true }
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).filter(visible)
  const people = page.getByRole('button').filter({ hasText: /先生|女士/ })
  return {
    people,
    button,
    press: (name: string | RegExp) => button(name).last().click(),
    show: (name: string) => page.getByRole('tab', { name, exact: true }).click(),
    /** Waits until all rows match. */
    async all(fits: (text: string) => boolean) {
      await until(async () => {
        const texts = await people.allInnerTexts()
        return texts.length && texts.every(fits)
      })
    },
  }
}

const openTab = async (world: World, number = world.service.people.recruiter) => {
  const phone = await signedInPhone(world, number)
  return { ...phone, tab: peopleOf(phone.page) }
}

journey('the lists of candidates for each kind of work keep their own filters', async world => {
  const { store } = world.service
  const [picture] = store.all('commercial')
  const { page, start, tab } = await openTab(world)
  if (picture) store.add('commercial', picture)
  await start()
  await closePopUp(page)
  await tab.all(text => text.includes('日语'))
  await world.shot(page, 'recruit-employee')
  await tab.press('热门')
  await tab.show('IT技術者')
  await tab.all(text => text.includes('日语'))

  await tab.press('筛选')
  await tab.press('N1合格')
  await tab.press('女')
  await world.shot(page, 'recruit-panes')
  await tab.press('下一步')
  await tab.all(text => text.includes('日语N1合格') && text.includes('女士'))

  await tab.show('時給')
  await tab.all(text => text.includes('薪资面议'))
  await world.shot(page, 'recruit-arbeit')
  await tab.show('IT求人')
  await tab.button('検索').waitFor()
  await tab.all(text => !text.includes('日语'))
  await world.shot(page, 'recruit-itcase')
  await tab.press('検索')
  await tab.press('Java')
  await world.shot(page, 'recruit-panes-it')
  await tab.press('下一步')
  await tab.all(text => text.includes('Java'))

  await tab.show('社員')
  await tab.all(text => text.includes('日语N1合格') && text.includes('女士'))
  equal(await tab.button('热门').first().getAttribute('aria-pressed'), 'false')
  equal(await page.getByRole('tab', { name: 'IT技術者' }).first().getAttribute('aria-selected'), 'true')
})

journey('hidden seekers are not listed, and a recruiter without a position is asked to publish one', async world => {
  const { store } = world.service
  const { page, tab, me } = await openTab(world)
  await tab.all(text => text.includes('日语'))
  for (const resume of store.all('resume')) store.update('resume', resume, { visible: false })
  await tab.press('热门')
  await tab.people.first().waitFor({ state: 'detached' })

  const hourly = store.all('position', ({ boss, type }) => boss === me && type === '1')
  for (const position of hourly) store.remove('position', position)
  await tab.show('時給')
  await page.getByText('还没有发布过时给职位，请先发布职位！').waitFor()
  await world.shot(page, 'recruit-beginner')
  await page.getByText('确定', { exact: true }).click()
  await page.getByText('发布时给职位').waitFor()
})
