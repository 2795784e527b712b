import type { Store } from './store.ts'

/** Country codes that the app offers. */
const countries = '(81|82|86|852|886)'
const domestic = new RegExp(`^${countries}0(?=\\d+$)`)
const country = new RegExp(`^${countries}`)
const whole = new RegExp(`^${countries}[1-9]\\d{3,13}$`)

/**
 * Normalises a phone number. In most countries a leading zero is dialled only at home, and people write it with or
 * without: 81 090 1234 5678 is 81 90 1234 5678.
 */
export const normalisePhone = (phone: string) => phone.replace(domestic, '$1')

/** True for a normalised number. In other notations one phone would open several accounts. */
export const isNormalisedPhone = (phone: string) => whole.test(phone)

/** Finds a person by phone number, in any notation. */
export const byPhone = (store: Store, phone: string) => {
  const number = normalisePhone(phone)
  if (!number) return undefined
  const withZero = number.replace(country, '$10')
  const users = [number, withZero].flatMap(written => store.of('user', 'phone', written))
  return users.find(user => normalisePhone(user.phone ?? '') === number && user.valid !== 0)
}

/** Finds a person by confirmed mail address, ignoring case. Unconfirmed ones may have been typed by anybody. */
export const byEmail = (store: Store, email: string) => {
  const address = email.trim().toLowerCase()
  return store.first(
    'user',
    user => Boolean(address) && user.emailConfirm === '2' && user.email?.toLowerCase() === address && user.valid !== 0,
  )
}
