/** A file of the device as an address, in which a name like "C# 100%.pdf" would otherwise mean another file. */
export const fileUri = (path: string) =>
  /^\w+:/.test(path) ? path : `file://${path.split('/').map(encodeURIComponent).join('/')}`
