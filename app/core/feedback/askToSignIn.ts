import { state } from '#/core/state/AppState'
import { i } from '#/data/I18n'
import { ask } from './ask'

/** Tells a guest that this needs an account; whether they want to sign in now. */
export const askToSignIn = () =>
  ask(i(state.user.phone ? '该操作需要登录才可以继续，请点击登录。' : '该操作需要注册才可以继续，请点击注册。'))
