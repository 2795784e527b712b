import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { root } from './command.ts'

interface Package {
  os?: string | string[]
  cpu?: string | string[]
  optionalDependencies?: Record<string, string>
}

/** The systems that engineers use: each of them can install, run and test Kivo. */
const systems = ['linux x64', 'linux arm64', 'darwin x64', 'darwin arm64', 'win32 x64']
/** Its program for Macs lies in the package itself. */
const included = ['expo-modules-macros darwin']

const systemsOf = ({ os = [], cpu = [] }: Package) => [os].flat().flatMap(os => [cpu].flat().map(cpu => `${os} ${cpu}`))

/**
 * Packages with native binaries have an optional dependency for each platform. npm leaves one out of the lock file
 * without an error if that version was never published, and the installation then fails on that platform alone.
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
    // Other optional dependencies are the same for all platforms, or, as `fsevents`, of use to one alone.
    if (!binaries.some(part => !part || part.cpu)) return []
    const found = binaries.flatMap(part => (part ? systemsOf(part) : []))
    return systems
      .filter(system => !found.includes(system) && !included.some(own => `${name} ${system}`.startsWith(own)))
      .map(system => `package-lock.json: ${name} has no binary for ${system}`)
  })
}
