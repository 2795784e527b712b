import { ToastService } from '#/core/feedback/Toast'

/** What must not be so, what the person is told then, and what may put them on the spot. */
export type ValidationRule = [fails: unknown, text: string, show?: () => void]

/** Whether a form may be sent; the first test that fails is told. */
export const validate = (checks: ValidationRule[]) => {
  const [, text, show] = checks.find(([fails]) => fails) ?? []
  if (text === undefined) return true
  show?.()
  ToastService.show(text)
  return false
}
