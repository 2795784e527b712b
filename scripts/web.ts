import { createHash } from 'node:crypto'
import { globSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { join, relative } from 'node:path'
import { root, run } from './command.ts'

const target = join(root, 'dist', 'web')
const begun = join(root, 'dist', 'begun')
const stamp = join(root, 'dist', 'web.stamp')
const sources = ['app/**/*', 'contract/*', 'public/**/*', 'patches/*', '*.js', '*.json']

/** What the build is made of, by content: its sources, and the settings that are written into it. */
const state = () => {
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  const hash = createHash('sha256').update(JSON.stringify(settings.sort()))
  const files = sources.flatMap(pattern => globSync(pattern, { cwd: root, withFileTypes: true }))
  for (const file of files
    .filter(entry => entry.isFile())
    .map(entry => join(entry.parentPath, entry.name))
    .sort())
    if (!/\.(test|bench)\.tsx?$/.test(file)) hash.update(relative(root, file)).update(readFileSync(file))
  return hash.digest('hex')
}

const last = () => {
  try {
    return readFileSync(stamp, 'utf8')
  } catch {
    return ''
  }
}

/** Builds the browser app into dist/web unless it is there as the sources stand. */
export const buildWeb = async () => {
  const now = state()
  if (now === last()) return target
  console.log('Building the app for the browser …')
  // One that is cut off must not pass for the last one.
  for (const old of [stamp, begun]) rmSync(old, { recursive: true, force: true })
  mkdirSync(begun, { recursive: true })
  const { code, output } = await run('expo', ['export', '-p', 'web', '--output-dir', begun], {
    env: { CI: '1' },
    silent: true,
  })
  if (code) throw new Error(`The browser app could not be built.\n${output}`)
  rmSync(target, { recursive: true, force: true })
  renameSync(begun, target)
  writeFileSync(stamp, now)
  return target
}
