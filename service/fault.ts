/** A refusal that the asker is told of. */
export class Fault extends Error {
  readonly status: number
  readonly errors?: string[]

  constructor(status: number, message: string, errors?: string[]) {
    super(message)
    this.status = status
    this.errors = errors
  }
}

export const invalid = (...errors: string[]) => new Fault(400, 'VALIDATION FAILED', errors)
export const refused = (message: string) => new Fault(400, message)
export const notSignedIn = () => new Fault(401, '请先登录')
export const forbidden = () => new Fault(403, '没有权限')
export const notFound = () => new Fault(404, '记录不存在')
