import { globSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { isInUse } from '../service/records/dataFolder.ts'
import { settings } from '../service/settings.ts'
import { root } from './command.ts'

// A running Kivo keeps its packages, also a second copy.
const folders = globSync('.local/{,*/}in-use', { cwd: root }).map(lock => join(root, dirname(lock)))
if ([settings.dataDir, ...folders].some(isInUse)) {
  console.error('Kivo is running, and this version needs other packages. End it first: Ctrl-C where it runs.')
  process.exit(2)
}
