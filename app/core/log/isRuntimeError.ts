import { NetworkError } from '#/platform/sendRequest'

const names = ['TypeError', 'RangeError', 'ReferenceError', 'SyntaxError']

/** An error that JavaScript itself throws: a bug, unlike a request that was refused or got no reply. */
export const isRuntimeError = (failure: unknown): failure is Error =>
  failure instanceof Error && names.includes(failure.name) && !(failure instanceof NetworkError)
