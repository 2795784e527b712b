import { net } from '#/core/ServiceHub'
import type { CodeKind } from '#contract'

/** Finds out whether a number has an account. */
export const findAccount = async (phone: string) => {
  const { phone: found, loginCode } = await net.get('/api/user/get', { condition: { phone } }, false)
  return { exists: found === phone, loginCode }
}

/** Has a code sent to a number. */
export const sendCode = (mod: CodeKind, phone: string, loginCode?: string) =>
  net.get('/api/account/send', { condition: { mod, phone }, loginCode })
