import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { root } from './command.ts'

interface Package {
  os?: string | string[]
  cpu?: string | string[]
  optionalDependencies?: Record<string, string>
}

/** Supported systems for development. */
const systems = ['linux x64', 'linux arm64', 'darwin x64', 'darwin arm64', 'win32 x64']
/** Systems without a binary: one is part of the package, and on Windows Kivo runs on the installed Node. */
const exceptions = ['expo-modules-macros darwin', 'node win32']

const systemsOf = ({ os = [], cpu = [] }: Package) => [os].flat().flatMap(os => [cpu].flat().map(cpu => `${os} ${cpu}`))

/**
 * Finds missing binaries in the lock file. Packages with native code have an optional dependency for each system. npm
 * silently omits those that were never published, and the installation only fails on that system.
 */
export const missingBinaries = async () => {
  const { packages }: { packages: Record<string, Package> } = JSON.parse(
    readFileSync(join(root, 'package-lock.json'), 'utf8'),
  )
  return Object.entries(packages).flatMap(([path, { optionalDependencies = {} }]) => {
    const name = path.replace(/.*node_modules\//, '') || 'node'
    const binaries = Object.keys(optionalDependencies).map(
      part => packages[`${path}/node_modules/${part}`] ?? packages[`node_modules/${part}`],
    )
    // Ignores optional dependencies without a system, and those for a single one, such as `fsevents`.
    if (!binaries.some(part => !part || part.cpu)) return []
    const found = binaries.flatMap(part => (part ? systemsOf(part) : []))
    return systems
      .filter(system => !found.includes(system) && !exceptions.some(own => `${name} ${system}`.startsWith(own)))
      .map(system => `package-lock.json: ${name} has no binary for ${system}`)
  })
}
