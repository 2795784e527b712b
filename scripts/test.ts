import { globSync } from 'node:fs'
import { run } from './command.ts'
import { runJourneys } from './journeys.ts'

const serviceTests = globSync('service/**/*.test.ts')

/** What does not need the browser runs side by side; each tells what it found when it ends. */
const checks: Record<string, () => Promise<{ code: number; output: string }>> = {
  types: () => run('tsc', ['--noEmit', '-p', '.'], { silent: true }),
  lint: () => run('biome', ['check'], { silent: true }),
  units: () => run('jest', ['--silent'], { silent: true }),
  service: () => run('node', ['--test', ...serviceTests], { silent: true }),
}

const failed: string[] = []
const tell = async (name: string, work: () => Promise<{ code: number; output: string }>) => {
  const from = performance.now()
  const { code, output } = await work().catch(error => ({ code: 1, output: String(error) }))
  if (code) failed.push(name)
  console.log(
    `\n== ${name}: ${code ? 'failed' : 'passed'} after ${((performance.now() - from) / 1000).toFixed(1)} s\n${output.trim()}`,
  )
}

await Promise.all(Object.entries(checks).map(([name, work]) => tell(name, work)))
await tell('phones', () => run('jest', ['-c', 'phones/jest.config.js', '--silent', '--forceExit'], { silent: true }))
await tell('journeys', () => runJourneys([], true))

if (failed.length) console.error(`\nFailed: ${failed.join(', ')}`)
process.exit(failed.length ? 1 : 0)
