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
