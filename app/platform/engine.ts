/** What Hermes lacks, which runs the app on phones, though every browser and Node have it. */
const missing = {
  toSorted<Entry>(this: readonly Entry[], compare?: (one: Entry, other: Entry) => number) {
    return [...this].sort(compare)
  },
}

for (const [name, value] of Object.entries(missing))
  if (!(name in Array.prototype))
    Object.defineProperty(Array.prototype, name, { value, writable: true, configurable: true })
