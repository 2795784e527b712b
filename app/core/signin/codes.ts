import { codeOf } from '#/core/error/CustomError'
import { Nav } from '#/core/nav/Nav'
import { net } from '#/core/net/NetClient'
import { createActionLock } from '#/core/press/createActionLock'
import { router } from '#/core/router/router'

const lookUp = (phone: string) => net.get('/api/user/get', { condition: { phone } })

/** Checks if a number has an account. */
export const findAccount = async (phone: string) => {
  const { phone: found, loginCode } = await lookUp(phone).catch(failure => {
    if (codeOf(failure) !== 401 || !net.cookie) throw failure
    // An expired session must not block a new one.
    net.clear()
    return lookUp(phone)
  })
  return { exists: found === phone, loginCode }
}

/** A second code would invalidate the first one. */
const once = createActionLock('repeatable')

/** Requests a code for a number and opens the screen to enter it. */
export const requestCode = (phone: string, form: 'signin' | 'signup') =>
  once(async () => {
    const from = router.currentScene()
    const account = form === 'signin' ? await findAccount(phone) : undefined
    const mod = account?.exists ? 'signin' : 'signup'
    await net.get('/api/account/send', { condition: { mod, phone }, loginCode: account?.loginCode })
    // Race: the user has gone elsewhere meanwhile.
    if (router.currentScene() === from) void Nav.go('sms', { phone, mod: form })
  })
