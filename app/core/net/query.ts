const encode = (text: string) =>
  encodeURIComponent(text).replace(/[!'()*]/g, sign => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`)

const pairs = (name: string, value: unknown): string[] => {
  if (value === undefined) return []
  if (value instanceof Date) return pairs(name, value.toISOString())
  if (typeof value !== 'object' || value === null) return [`${encode(name)}=${encode(String(value ?? ''))}`]
  return Object.entries(value).flatMap(([key, inner]) => pairs(`${name}[${key}]`, inner))
}

/** Serialises a query for the server: condition[city]=…&condition[type][0]=… */
export const queryOf = (query: unknown) =>
  Object.entries(query ?? {})
    .flatMap(([name, value]) => pairs(name, value))
    .join('&')
