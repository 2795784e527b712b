import { buildWeb } from './web.ts'

await buildWeb()
await import('../service/main.ts')
