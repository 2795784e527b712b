const names = ['TypeError', 'RangeError', 'ReferenceError', 'SyntaxError']

/** An error that JavaScript itself throws: a bug, where a refused request has an error of another kind. */
export const isRuntimeError = (failure: unknown): failure is Error =>
  failure instanceof Error && names.includes(failure.name)
