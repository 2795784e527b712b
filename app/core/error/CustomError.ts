/** One entry of a failed validation. */
interface FailedCheck {
  message: string
}

export class CustomError extends Error {
  override readonly name: string = 'CustomError'
  readonly code: number | string

  /** For a failed validation some servers reply with a list of entries instead of a text. */
  constructor(code: number | string, message: string | FailedCheck[] = '') {
    super()
    this.code = code
    Reflect.set(this, 'message', message)
  }
}

/** Error code of any failure; undefined if it has none. */
export const codeOf = (failure: unknown): string | number | undefined =>
  failure instanceof Object && 'code' in failure && ['string', 'number'].includes(typeof failure.code)
    ? (failure.code as string | number)
    : undefined
