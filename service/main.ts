import { networkInterfaces } from 'node:os'
import { settings } from './settings.ts'
import { startService } from './start.ts'

const national = (phone: string) => `+81 ${phone.slice(2)}`
const ownAddresses = () =>
  Object.values(networkInterfaces()).flatMap((found = []) =>
    found.filter(({ family, internal }) => family === 'IPv4' && !internal).map(({ address }) => address),
  )
const isTaken = (error: unknown) => error instanceof Error && 'code' in error && error.code === 'EADDRINUSE'

try {
  const service = await startService({ fresh: process.argv.includes('--fresh') })
  const elsewhere =
    settings.host === '0.0.0.0' ? ownAddresses().map(own => `, for phones http://${own}:${service.port}`) : []
  console.log(`Kivo runs at ${service.address}${elsewhere.join('')}

Two sample people sign in with a code:
  a seeker     ${national(service.people.seeker)}
  a recruiter  ${national(service.people.recruiter)}
Codes, mails and notices are listed at ${service.address}/local/outbox`)
  const stop = () => service.stop().then(() => process.exit(0))
  process.once('SIGTERM', stop).once('SIGINT', stop)
} catch (error) {
  if (!isTaken(error)) throw error
  console.error(`Port ${settings.port} is taken. Choose another one: PORT=${settings.port + 1} npm start`)
  process.exit(1)
}
