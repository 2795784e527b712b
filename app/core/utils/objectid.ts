const digits = (from: number) => from.toString(16)

/** Creates an id in the server's format: the time in seconds, then 16 random digits. */
export const objectid = () =>
  digits(Math.floor(Date.now() / 1000)) +
  Array.from({ length: 16 }, () => digits(Math.floor(Math.random() * 16))).join('')
