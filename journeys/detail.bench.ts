import type { Bench } from '../scripts/bench.ts'
import { slowPhone } from './slowPhone.ts'

/** Measures the time from a press on a row to the rendered position. */
export default async ({ figure, time }: Bench) => {
  const { page, seen, untilDrawn, stop } = await slowPhone('seeker')
  await page.getByRole('tab', { name: '求职' }).click()
  const rows = seen(/ 発表$/)
  await rows.first().waitFor()
  await page.waitForTimeout(2000)
  const name = await rows.first().innerText()

  const asked = page.waitForRequest(/position\/detail/)
  const first = await untilDrawn(name, '【工作内容】')
  const paths = [(await asked).url(), (await asked).url().replace('/detail', '/get')]
  const again: number[] = []
  for (let run = 0; run < 7; run++) {
    await page.getByLabel('返回').last().click()
    await page.waitForTimeout(800)
    again.push(await untilDrawn(name, '【工作内容】'))
  }
  again.sort((a, b) => a - b)
  const answers = await time(() =>
    page.evaluate(async urls => {
      for (const url of urls) await (await fetch(url)).json()
    }, paths),
  )

  figure(`from a row to its position, on a phone's processor`, first, 'ms')
  figure('the same for the next ones', again[again.length >> 1] ?? 0, 'ms')
  figure('the two answers of the service alone', answers, 'ms')
  await stop()
}
