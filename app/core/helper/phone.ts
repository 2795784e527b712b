/** Japanese numbers are dialled with a leading zero, which people write or omit. */
export const withZero = (phone: string) => phone.replace(/^810?(?=\d)/, '0')

/** Converts a stored number with a country code to the form dialled in Japan. */
export const dialledPhone = (phone = '') => {
  const number = withZero(phone)
  return /^[1-9]/.test(number) ? `+${number}` : number
}
