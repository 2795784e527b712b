import type { Store } from './store.ts'

/**
 * The number that is called. Inside most countries it is dialled with a zero in front, and people write it with or
 * without: 81 090 1234 5678 is 81 90 1234 5678.
 */
export const dialled = (phone: string) => phone.replace(/^(81|82|86|852|886)0(?=\d+$)/, '$1')

/** Whose number it is, however they wrote it. */
export const byPhone = (store: Store, phone: string) => {
  const sought = dialled(phone)
  return store.first('user', user => Boolean(sought) && dialled(user.phone ?? '') === sought && user.valid !== 0)
}

/** Whose address it is, in whatever letters they wrote it. */
export const byEmail = (store: Store, email: string) => {
  const sought = email.trim().toLowerCase()
  return store.first('user', user => Boolean(sought) && user.email?.toLowerCase() === sought && user.valid !== 0)
}
