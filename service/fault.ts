/** A refusal that the asker is told of. */
export class Fault extends Error {
  readonly status: number
  readonly errors?: string[]
  /** By which the app knows the reason; the status, unless there is more to tell. */
  readonly code: number | string

  constructor(status: number, message: string, errors?: string[], code: number | string = status) {
    super(message)
    this.status = status
    this.errors = errors
    this.code = code
  }
}

export const invalid = (...errors: string[]) => new Fault(400, 'VALIDATION FAILED', errors)
export const refused = (message: string) => new Fault(400, message)
export const mailTaken = () => new Fault(400, '当前邮箱已被其他用户绑定，请更换邮箱后重试。', undefined, '4001')
export const notSignedIn = () => new Fault(401, '请先登录')
export const forbidden = () => new Fault(403, '没有权限')
export const notFound = () => new Fault(404, '记录不存在')
