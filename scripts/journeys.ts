import { globSync, rmSync, statSync } from 'node:fs'
import { describeBrowser, findBrowser, launchBrowser } from '../journeys/browser.ts'
import { screenshots } from '../journeys/failure.ts'
import { runTests } from './tests.ts'
import { buildWeb } from './web.ts'
import { parallelJourneys } from './workers.ts'

/** Estimated by size: the longest start first, so that none is left alone at the end. The registration has many pages. */
const lengthOf = (file: string) => statSync(file).size + (file.includes('register') ? 10_000 : 0)

/** Runs all journeys, or those whose file name contains one of the words, and returns the failures. */
export const runJourneys = async (words: string[] = []) => {
  const all = globSync('journeys/*.journey.ts')
  const files = all.filter(file => !words.length || words.some(word => file.includes(word)))
  if (!files.length) {
    throw new Error(`No file name holds "${words.join('" or "')}". There are:\n${all.sort().join('\n')}`)
  }
  process.env.BROWSER_PATH = await findBrowser()
  const browser = await launchBrowser()
  console.log(`Browser: ${await describeBrowser(browser)}`)
  await browser.close()
  await buildWeb()
  rmSync(screenshots, { recursive: true, force: true })
  files.sort((one, other) => lengthOf(other) - lengthOf(one))
  return runTests(files, parallelJourneys)
}

if (import.meta.main) {
  const faults = await runJourneys(process.argv.slice(2)).catch((error: Error) => [error.message])
  if (faults.length) console.error(`\nFailed:\n${faults.join('\n')}`)
  process.exit(faults.length ? 1 : 0)
}
