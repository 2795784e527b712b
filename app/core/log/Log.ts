import { isRuntimeError } from './isRuntimeError'

type Level = 'DEBUG' | 'INFO' | 'WARN' | 'ERROR'

const asJson = (value: unknown) => {
  try {
    return JSON.stringify(value, null, 2) ?? String(value)
  } catch {
    return String(value)
  }
}

const asText = (value: unknown) => {
  if (typeof value === 'string') return value
  if (value instanceof Date) return Number.isNaN(value.getTime()) ? 'Invalid Date' : value.toISOString()
  if (value instanceof Error) return `${value.name}: ${asMessage(value.message)}`
  return asJson(value)
}
/** At runtime an error's message may be a list of entries. */
const asMessage = (message: unknown) => (typeof message === 'string' ? message : asJson(message))

const write =
  (level: Level) =>
  (...values: unknown[]) => {
    console.log([`[${level}]`, `[${new Date().toISOString()}]`, ...Log.parse(values)].join(' '))
    // Logging the error itself makes the console and the development server's terminal show its file and line.
    if (__DEV__) for (const bug of values.filter(isRuntimeError)) console.error(bug)
  }

export const Log = {
  debug: write('DEBUG'),
  info: write('INFO'),
  warn: write('WARN'),
  error: write('ERROR'),
  parse: (values: unknown[]) => values.map(asText),
}
