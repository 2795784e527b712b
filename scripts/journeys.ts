import { globSync } from 'node:fs'
import { findBrowser } from '../journeys/browser.ts'
import { run } from './command.ts'
import { buildWeb } from './web.ts'

/** Runs all journeys, or those whose file name holds one of the given words. */
export const runJourneys = async (words: string[] = [], silent = false) => {
  const all = globSync('journeys/*.journey.ts')
  const files = all.filter(file => !words.length || words.some(word => file.includes(word)))
  if (!files.length)
    throw new Error(`No file name holds "${words.join('" or "')}". There are:\n${all.sort().join('\n')}`)
  await buildWeb()
  return run('node', ['--test', '--test-timeout=240000', ...files.sort()], {
    env: { BROWSER_PATH: await findBrowser() },
    silent,
  })
}

if (import.meta.main) {
  const { code } = await runJourneys(process.argv.slice(2)).catch((error: Error) => {
    console.error(error.message)
    return { code: 1 }
  })
  process.exit(code)
}
