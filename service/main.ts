import { settings } from './settings.ts'
import { startService } from './start.ts'

const national = (phone: string) => `+81 ${phone.slice(2)}`
const isTaken = (error: unknown) => error instanceof Error && 'code' in error && error.code === 'EADDRINUSE'

try {
  const service = await startService({ fresh: process.argv.includes('--fresh') })
  console.log(`Kivo runs at ${service.address}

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
