import { observable } from 'mobx'

interface State<Value> {
  value?: Value
  failure?: unknown
}

/**
 * A promise as an observable value: undefined until it resolves. Reading it throws if it was rejected. React's Suspense
 * would delay late content by up to 300 ms.
 */
export const observablePromise = <Value>(load: () => Promise<Value>) => {
  const state = observable.box<State<Value>>({}, { deep: false })
  load().then(
    value => state.set({ value }),
    failure => state.set({ failure }),
  )
  return () => {
    const { value, failure } = state.get()
    if (failure) throw failure
    return value
  }
}
