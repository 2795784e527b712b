import { run } from '../service/main.ts'
import { buildWeb } from './web.ts'

await run(buildWeb)
