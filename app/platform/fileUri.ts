/** Converts a path to a file URI, escaping names such as "C# 100%.pdf". */
export const fileUri = (path: string) =>
  /^\w+:/.test(path) ? path : `file://${path.split('/').map(encodeURIComponent).join('/')}`
