import { isInUse } from '../service/dataFolder.ts'
import { settings } from '../service/settings.ts'

// A running Kivo keeps its packages.
if (isInUse(settings.dataDir)) {
  console.error('Kivo is running, and this version needs other packages. End it first: Ctrl-C where it runs.')
  process.exit(2)
}
