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
    // Owned by another user, or still in use: a later run removes it.
  }
}

/**
 * Creates a temporary folder for this run, and removes those of killed runs. The bundler's files there have fixed names:
 * in a shared folder they may belong to another user.
 */
export const keepTemporaryFilesTogether = () => {
  const shared = tmpdir()
  for (const name of readdirSync(shared).filter(name => name.startsWith(runs))) {
    if (!isRunning(Number.parseInt(name.slice(runs.length), 10))) remove(join(shared, name))
  }
  const own = mkdtempSync(join(shared, `${runs}${process.pid}-`))
  process.env[process.platform === 'win32' ? 'TEMP' : 'TMPDIR'] = own
  process.once('exit', () => remove(own))
}
