const digits = (from: number) => from.toString(16)

/** An id made on the device, in the form of the server's: the time in seconds, then 16 random digits. */
export const objectid = () =>
  digits(Math.floor(Date.now() / 1000)) +
  Array.from({ length: 16 }, () => digits(Math.floor(Math.random() * 16))).join('')
