export const done = <Result>(request: IDBRequest<Result>) =>
  new Promise<Result>((settle, fail) => {
    request.onsuccess = () => settle(request.result)
    request.onerror = () => fail(request.error)
  })

/** Opens an IndexedDB database with a single object store. */
export const openDatabase = (name: string, store: string) => {
  const opening = indexedDB.open(name, 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore(store)
  return done(opening)
}

const running = new Set<IDBTransaction>()
let isLeft = false

// Safari's back-forward cache keeps a page's locks, which would block later pages.
globalThis.addEventListener?.('pagehide', () => {
  isLeft = true
  for (const transaction of running) {
    try {
      transaction.abort()
    } catch {
      // Written just now.
    }
  }
})

globalThis.addEventListener?.('pageshow', () => {
  isLeft = false
})

/** Begins an atomic transaction. */
export const begin = (database: IDBDatabase, store: string) => {
  if (isLeft) throw new Error('The page has been left')
  const transaction = database.transaction(store, 'readwrite')
  running.add(transaction)
  for (const end of ['complete', 'abort']) transaction.addEventListener(end, () => running.delete(transaction))
  return transaction
}
