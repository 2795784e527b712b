/** One entry of a failed validation. */
interface FailedCheck {
  message: string
}

export class CustomError extends Error {
  override readonly name: string = 'CustomError'
  readonly code: number | string

  /** The server may answer a failed validation with a list of entries in place of a text. */
  constructor(code: number | string, message: string | FailedCheck[] = '') {
    super()
    this.code = code
    Reflect.set(this, 'message', message)
  }
}

export class UnreachableError extends CustomError {
  override readonly name = 'UnreachableError'
  constructor() {
    super(999, 'Network unreachable')
  }
}

/** The code of whatever has failed; nothing where it has none. */
export const codeOf = (failure: unknown): string | number | undefined =>
  failure instanceof Object && 'code' in failure && ['string', 'number'].includes(typeof failure.code)
    ? (failure.code as string | number)
    : undefined
