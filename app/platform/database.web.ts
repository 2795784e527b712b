export const done = <Result>(request: IDBRequest<Result>) =>
  new Promise<Result>((settle, fail) => {
    request.onsuccess = () => settle(request.result)
    request.onerror = () => fail(request.error)
  })

/** A database of the browser that holds one store of that name. */
export const openDatabase = (name: string, store: string) => {
  const opening = indexedDB.open(name, 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore(store)
  return done(opening)
}

const running = new Set<IDBTransaction>()
let isLeft = false

// Safari keeps a page that was left in its cache, with its locks: no later page could read or write here.
globalThis.addEventListener?.('pagehide', () => {
  isLeft = true
  for (const transaction of running) {
    try {
      transaction.abort()
    } catch {
      // It has just been written.
    }
  }
})

globalThis.addEventListener?.('pageshow', () => {
  isLeft = false
})

/** Begins a transaction: all of it is written, or nothing. */
export const begin = (database: IDBDatabase, store: string) => {
  if (isLeft) throw new Error('The page has been left')
  const transaction = database.transaction(store, 'readwrite')
  running.add(transaction)
  for (const end of ['complete', 'abort']) transaction.addEventListener(end, () => running.delete(transaction))
  return transaction
}
