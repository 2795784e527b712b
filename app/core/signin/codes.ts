import { codeOf } from '#/core/error/CustomError'
import { Nav } from '#/core/nav/Nav'
import { net } from '#/core/net/NetClient'
import { createActionLock } from '#/core/press/createActionLock'
import { router } from '#/core/router/router'

const lookUp = (phone: string) => net.get('/api/user/get', { condition: { phone } })

/** Finds out whether a number has an account. */
export const findAccount = async (phone: string) => {
  const { phone: found, loginCode } = await lookUp(phone).catch(failure => {
    if (codeOf(failure) !== 401 || !net.cookie) throw failure
    // A session that has ended must not stand in the way of a new one.
    net.clear()
    return lookUp(phone)
  })
  return { exists: found === phone, loginCode }
}

/** A second code would make the first one worthless. */
const once = createActionLock('repeatable')

/** Has a code sent to a number, and goes on to where it is entered. */
export const requestCode = (phone: string, form: 'signin' | 'signup') =>
  once(async () => {
    const from = router.currentScene()
    const account = form === 'signin' ? await findAccount(phone) : undefined
    const mod = account?.exists ? 'signin' : 'signup'
    await net.get('/api/account/send', { condition: { mod, phone }, loginCode: account?.loginCode })
    // Whoever has gone elsewhere since is not fetched back.
    if (router.currentScene() === from) void Nav.go('sms', { phone, mod: form })
  })
