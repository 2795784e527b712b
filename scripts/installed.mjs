import { rmSync, writeFileSync } from 'node:fs'
import { note, packageSources } from './packages.mjs'

rmSync(note, { force: true })
writeFileSync(note, packageSources())
