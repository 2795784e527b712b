import { mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

const runs = 'kivo-run-'

const isRunning = pid => {
  try {
    return process.kill(pid, 0)
  } catch (error) {
    return error.code === 'EPERM'
  }
}

const remove = folder => {
  try {
    rmSync(folder, { recursive: true, force: true, maxRetries: 10, retryDelay: 100 })
  } catch {
    // It is another user's, or something still writes there: a later run removes it.
  }
}

/** Gives this run a temporary folder that goes with it. What a killed run has left goes with the next one. */
export const keepTemporaryFilesTogether = () => {
  const shared = tmpdir()
  for (const name of readdirSync(shared).filter(name => name.startsWith(runs))) {
    if (!isRunning(Number.parseInt(name.slice(runs.length), 10))) remove(join(shared, name))
  }
  const own = mkdtempSync(join(shared, `${runs}${process.pid}-`))
  process.env[process.platform === 'win32' ? 'TEMP' : 'TMPDIR'] = own
  process.once('exit', () => remove(own))
}
