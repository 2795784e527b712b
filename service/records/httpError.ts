/** A refusal that the client is told of. */
export class HttpError extends Error {
  readonly status: number
  readonly errors?: string[]
  /** Error code for the app; the HTTP status unless there is a more specific one. */
  readonly code: number | string

  constructor(status: number, message: string, errors?: string[], code: number | string = status) {
    super(message)
    this.status = status
    this.errors = errors
    this.code = code
  }
}

export const invalid = (...errors: string[]) => new HttpError(400, 'VALIDATION FAILED', errors)
/** Most likely the client is older than the contract: the code tells its user to update. */
export const outdatedClient = (status: 400 | 404, ...errors: string[]) =>
  new HttpError(status, 'VALIDATION FAILED', errors, 'E_LOW_VERSION')
export const refused = (message: string) => new HttpError(400, message)
export const mailTaken = () => new HttpError(400, '当前邮箱已被其他用户绑定，请更换邮箱后重试。', undefined, '4001')
export const numberTaken = () => refused('该手机号已被其他账号使用')
export const notSignedIn = () => new HttpError(401, '请先登录')
export const forbidden = () => new HttpError(403, '没有权限')
export const tooLong = () => new HttpError(413, '内容过长或文件过大，请精简后重试')
export const notFound = () => new HttpError(404, '记录不存在')

/** Runs an action and reports a refusal by a callback. */
export const catchRefusal = <T>(work: () => T, onRefusal: (reason: string) => void) => {
  try {
    return work()
  } catch (error) {
    if (!(error instanceof HttpError)) throw error
    onRefusal(error.message)
  }
}
