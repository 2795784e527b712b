import { createServer } from 'node:net'
import { run } from '../service/main.ts'
import { settings } from '../service/settings.ts'
import { start } from './command.ts'

const freePort = () =>
  new Promise<number>(found => {
    const probe = createServer().listen(0, '127.0.0.1', () => {
      const taken = probe.address()
      probe.close(() => found(typeof taken === 'object' && taken ? taken.port : 0))
    })
  })

// The service proxies the bundler, so that app and service share one address, with hot reload.
const port = await freePort()
settings.devServer = `http://127.0.0.1:${port}`
const bundler = start('expo', ['start', '--web', '--offline', '--port', String(port)], {
  // Without a host, the page calls the service that delivers it.
  env: { RNDT_DEV: '1', BROWSER: 'none', EXPO_PUBLIC_HOST: '' },
})
bundler.once('exit', code => process.exit(code ?? 1))

await run()
