import type { Bench } from '../scripts/bench.ts'
import { FRAMES, scroll } from './scroll.ts'
import { slowPhone } from './slowPhone.ts'

const POSTS = 1000

/** Posts with pictures, scrolled as fast as a thumb does. */
export default async ({ figure }: Bench) => {
  const { page, service, stop } = await slowPhone('seeker')
  const { store } = service
  const samples = store.all('post').filter(({ images }) => images?.length)
  for (let at = 0; at < POSTS; at++) {
    const { user, content, images } = samples[at % samples.length] ?? {}
    store.add('post', { user, content, images })
  }
  await page.getByRole('tab', { name: '人脉' }).click()
  await page.getByText('动态').first().click()
  await page.getByTestId('post').first().waitFor()
  await page.waitForTimeout(1500)
  const { late, blank } = await scroll(page, '[data-testid=post]')
  figure(`${POSTS} posts: late frames of ${FRAMES}`, late, '', 6)
  figure(`${POSTS} posts: frames without a post`, blank, '', 1)
  await stop()
}
