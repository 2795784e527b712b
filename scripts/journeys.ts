import { globSync } from 'node:fs'
import { findBrowser } from '../journeys/browser.ts'
import { run } from './command.ts'
import { buildWeb } from './web.ts'

/** Runs all journeys, or those whose file name holds one of the given words. */
export const runJourneys = async (words: string[] = [], silent = false) => {
  await buildWeb()
  const files = globSync('journeys/*.journey.ts').filter(
    file => !words.length || words.some(word => file.includes(word)),
  )
  return run('node', ['--test', '--test-timeout=120000', ...files.sort()], {
    env: { BROWSER_PATH: await findBrowser() },
    silent,
  })
}

if (import.meta.main) process.exit((await runJourneys(process.argv.slice(2))).code)
