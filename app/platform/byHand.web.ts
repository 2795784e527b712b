import type { byHand as phone } from './byHand'

export const byHand: typeof phone = offers => {
  const page = globalThis as { kivo?: object }
  page.kivo = Object.assign(page.kivo ?? {}, offers)
}
