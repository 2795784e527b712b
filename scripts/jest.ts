import { run } from './command.ts'
import { workers } from './workers.ts'

const LINES = 12
/** A failed test with its message, up to the code frame. */
const failure = /^ {2}● (.+)\n\n([\s\S]*?)\n\n(?= +(?:>? *\d+ \||at |Cause:))/gm

/** Failed files with their tests and messages. Jest may print them twice; a file may fail separately on each system. */
const failuresIn = (output: string) => {
  const files = output.split(/^(?=(?:FAIL|PASS) |Summary of all)/m).filter(told => told.startsWith('FAIL'))
  const told = files.map(file => {
    const [name = ''] = file.split('\n')
    const tests = [...file.matchAll(failure)].map(([, test, why = '']) => {
      const lines = why.split('\n').filter(line => line.trim())
      return [`  ● ${test}`, ...lines.slice(0, LINES)].join('\n')
    })
    return [name.replace(/ \([\d.]+ m?s\)$/, ''), ...tests].join('\n')
  })
  return [...new Set(told)]
}

/** Jest's warning that a process would have gone on after its last test. */
const leak = /^A worker process has failed to exit gracefully.*/m

const options = [
  '--silent',
  // Ended from outside, Jest would leave its worker processes behind.
  '--workerThreads',
  // Replaces a worker that holds more after a test file. Without any limit a single worker would be Jest itself.
  '--workerIdleMemoryLimit=1GB',
  // A busy machine needs more than the default of half a second to end a worker.
  '--workerGracefulExitTimeout=30000',
]

/** Runs Jest and returns the failures. */
export const runJest = async (args: string[], print: (line: string) => void, processes = workers) => {
  const { code, output } = await run('jest', [...args, ...options, `--maxWorkers=${processes}`], { silent: true })
  print(output.trim())
  const faults = [...failuresIn(output), ...(output.match(leak) ?? [])]
  return code && !faults.length ? output.trim().split('\n').slice(-5) : faults
}
