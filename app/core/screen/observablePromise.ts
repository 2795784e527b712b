import { observable } from 'mobx'

interface State<Value> {
  value?: Value
  failure?: unknown
}

/**
 * What `load` brings, for an observer to draw: nothing at first, then the value as soon as it is there; a failure is
 * thrown. React's own way, a boundary that waits, holds back for up to 300 ms what comes late.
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
