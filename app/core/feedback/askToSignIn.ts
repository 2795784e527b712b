import { state } from '#/core/state/AppState'
import { i } from '#/data/I18n'
import { ask } from './ask'

/** Tells a guest that an account is needed; resolves with true if they want to sign in. */
export const askToSignIn = () => {
  const hasAccount = state.user.phone || state.user.hasSignedOut
  return ask(i(hasAccount ? '该操作需要登录才可以继续，请点击登录。' : '该操作需要注册才可以继续，请点击注册。'))
}
