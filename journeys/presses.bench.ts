import { chromium } from 'playwright-core'
import type { Bench } from '../scripts/bench.ts'
import { findBrowser } from './browser.ts'
import { notedBy } from './noted.ts'
import { phoneRate } from './slow.ts'

/** Measures the response time of presses over all journeys. */
export default async ({ figure }: Bench) => {
  const browser = await chromium.launch({ executablePath: await findBrowser() })
  const rate = await phoneRate(browser)
  await browser.close()
  // Sequentially, as parallel journeys would slow each other down.
  const noted = await notedBy(['--test-concurrency=1'], { SLOWER: String(rate) })
  const presses = noted.filter(one => 'took' in one).sort((one, other) => one.took - other.took)

  const within = (part: number) => presses[Math.ceil(presses.length * part) - 1]?.took ?? 0
  figure(`presses over all journeys, on a phone's processor`, presses.length, '')
  figure('three of four show the next picture within', within(0.75), 'ms')
  figure('98 of 100 within', within(0.98), 'ms', 200)
  figure('the slowest', within(1), 'ms', 400)
  for (const { took, what } of presses.filter(press => press.took > 200).reverse()) {
    console.log(`    ${took} ms: ${what}`)
  }
}
