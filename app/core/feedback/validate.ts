import { ToastService } from '#/core/feedback/Toast'

/** A form check: the failing condition, its message, and optionally a callback that focuses the field. */
export type ValidationRule = [fails: unknown, text: string, show?: () => void]

/** Validates a form: shows the message of the first failing check and returns false. */
export const validate = (checks: ValidationRule[]) => {
  const [, text, show] = checks.find(([fails]) => fails) ?? []
  if (text === undefined) return true
  show?.()
  ToastService.show(text)
  return false
}
