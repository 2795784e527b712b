import type { Store } from './store.ts'
export class Files {
  readonly store: Store
  constructor(store: Store) {
    this.store = store
  }
}
