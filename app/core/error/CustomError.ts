export class CustomError extends Error {
  override readonly name: string = 'CustomError'
  readonly code: number | string
  constructor(code: number | string, message = '') {
    super(message)
    this.code = code
  }

  static async perform(error: unknown) {
    console.log(error)
  }
}

export class UnreachableError extends CustomError {
  override readonly name = 'UnreachableError'
  constructor() {
    super(999, 'Network unreachable')
  }
}
