/** People write a Japanese number with its zero or without, and it is dialled with one. */
export const withZero = (phone: string) => phone.replace(/^810?(?=\d)/, '0')

/** A stored number, which begins with its country's, as it is dialled from Japan. */
export const dialledPhone = (phone = '') => {
  const number = withZero(phone)
  return /^[1-9]/.test(number) ? `+${number}` : number
}
