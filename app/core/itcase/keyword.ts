/** Escapes a keyword: the server treats it as a regular expression. */
export const parseSpecialStr = (text = '') =>
  text.replace(/[^\u4E00-\u9FA5\u3040-\u309F\u30A0-\u30FF0-9A-Za-z_\s]/gu, '\\$&')
