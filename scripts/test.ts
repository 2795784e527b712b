import { globSync } from 'node:fs'
import { run } from './command.ts'
import { runJourneys } from './journeys.ts'
import { runTests } from './tests.ts'

/** What to say of each fault. */
type Check = (tell: (line: string) => void) => Promise<string[]>

/** A program that tells of its faults in lines of this kind, among others. */
const tool =
  (name: string, args: string[], faults: RegExp): Check =>
  async tell => {
    const { code, output } = await run(name, args, { silent: true })
    tell(output.trim())
    const told = new Set(output.match(faults) ?? output.trim().split('\n').slice(-5))
    return code ? [...told] : []
  }

const failedSuites = /^(FAIL| +●) .*/gm

/** What does not need the browser runs side by side; each tells what it found when it ends. */
const checks: Record<string, Check> = {
  types: tool('tsc', ['--noEmit', '-p', '.'], /^.*: error TS.*/gm),
  lint: tool('biome', ['check'], /^\S+\.\w+(:\d+:\d+)? .*?(?= ━)/gm),
  units: tool('jest', ['--silent'], failedSuites),
  service: tell => runTests(globSync('service/**/*.test.ts'), tell),
}

const failed: string[] = []
const go = async (name: string, check: Check, tell?: (line: string) => void) => {
  const from = performance.now()
  const said: string[] = []
  const faults = await check(tell ?? (line => said.push(line))).catch(error => [String(error)])
  const took = ((performance.now() - from) / 1000).toFixed(1)
  console.log([`\n== ${name}: ${faults.length ? 'failed' : 'passed'} after ${took} s`, ...said].join('\n'))
  if (faults.length) failed.push(`\nFailed: ${name}`, ...faults)
}

await Promise.all(Object.entries(checks).map(([name, check]) => go(name, check)))
await go('phones', tool('jest', ['-c', 'phones/jest.config.js', '--silent', '--forceExit'], failedSuites))
console.log('\n== journeys')
await go('journeys', () => runJourneys(), console.log)

if (failed.length) console.error(failed.join('\n'))
process.exit(failed.length ? 1 : 0)
