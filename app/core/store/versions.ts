/** Compares versions part by part as numbers: 1.9.0 is older than 1.10.0. */
export const isOlder = (version: string, than: string) => {
  const parts = version.split('.').map(Number)
  const others = than.split('.').map(Number)
  for (let at = 0; at < Math.max(parts.length, others.length); at++) {
    const difference = (parts[at] || 0) - (others[at] || 0)
    if (difference) return difference < 0
  }
  return false
}
