import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { slowPhone } from '../journeys/slowPhone.ts'
import { root } from './command.ts'

/** Generates docs/screens.jpg, the picture of four screens in the README: `npm run screens`. */
const screens: { of: 'seeker' | 'recruiter'; tab?: string; open?: RegExp; shows: RegExp }[] = [
  { of: 'seeker', shows: / 発表$/ },
  { of: 'seeker', tab: '求职', open: / 発表$/, shows: /【工作内容】/ },
  { of: 'seeker', tab: '消息', open: /^好的，面试当天见/, shows: /面试/ },
  { of: 'recruiter', shows: /岁/ },
]

/** Gives pictures time to load and animations time to end. */
const settle = (page: Page) => page.waitForTimeout(3000)

const pictures: string[] = []
for (const { of, tab, open, shows } of screens) {
  const { page, seen, stop } = await slowPhone(of, false)
  if (tab) await page.getByRole('tab', { name: tab }).click()
  if (open) {
    await settle(page)
    await seen(open).first().click()
  }
  await seen(shows).first().waitFor()
  await settle(page)
  pictures.push((await page.screenshot()).toString('base64'))
  if (pictures.length === screens.length) {
    await page.setViewportSize({ width: 1700, height: 884 })
    const images = pictures.map(picture => `<img src="data:image/png;base64,${picture}">`).join('')
    await page.setContent(
      `<style>body{margin:0;padding:20px;display:flex;gap:33px;background:#eef1f2}img{border-radius:24px}</style>${images}`,
    )
    await page.screenshot({ path: join(root, 'docs', 'screens.jpg'), quality: 80 })
  }
  await stop()
}
