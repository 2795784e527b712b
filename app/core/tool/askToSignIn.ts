import { i } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { ask } from './ask'

/** Tells a guest that this needs an account; whether they want to sign in now. */
export const askToSignIn = () =>
  ask(i(appModel.user.phone ? '该操作需要登录才可以继续，请点击登录。' : '该操作需要注册才可以继续，请点击注册。'))
