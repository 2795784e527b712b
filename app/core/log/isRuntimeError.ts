import { NetworkError } from '#/platform/sendRequest'

const names = ['TypeError', 'RangeError', 'ReferenceError', 'SyntaxError']

/** True for errors thrown by JavaScript itself: bugs, as opposed to refused or failed requests. */
export const isRuntimeError = (failure: unknown): failure is Error =>
  failure instanceof Error && names.includes(failure.name) && !(failure instanceof NetworkError)
