/** Record whose shared page contains the scanned code. */
export type ScanResult = { person: string; it: boolean } | { talent: string } | { position: string; it: boolean }

const results = new Map<string | undefined, (id: string) => ScanResult>([
  ['person.html', person => ({ person, it: false })],
  ['itPerson.html', person => ({ person, it: true })],
  ['itTalent.html', talent => ({ talent })],
  ['position.html', position => ({ position, it: false })],
  ['itposition.html', position => ({ position, it: true })],
])

/** Parses the URL of a shared page by its last two parts. */
export const scanResult = (text: unknown) => {
  const [page, id = ''] = String(text).split('/').slice(-2)
  return id.length === 24 ? results.get(page)?.(id) : undefined
}
