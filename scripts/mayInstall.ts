import { globSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { isInUse } from '../service/records/dataFolder.ts'
import { settings } from '../service/settings.ts'
import { root } from './command.ts'

// Refuses to replace packages that a running Kivo uses, including second copies.
const folders = globSync('.local/{,*/}in-use', { cwd: root }).map(lock => join(root, dirname(lock)))
if ([settings.dataDir, ...folders].some(isInUse)) {
  console.error('Kivo is running, and this version needs other packages. End it first: Ctrl-C where it runs.')
  process.exit(2)
}
