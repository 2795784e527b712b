import { ActivityIndicator } from 'react-native'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import { SignIn } from '../SignIn/SignIn'
import { AccountModel } from './AccountModel'

/** Where everybody comes who has to sign in. */
export const Account = screen({
  name: 'Account',
  page: '登录',
  model: AccountModel,
  draw: ({ model, params }: { model: AccountModel; params: { lock?: boolean } }) =>
    model.kind === 'signIn' ? (
      <SignIn lock={params.lock} />
    ) : (
      <ActivityIndicator color={Color.primary} style={{ flex: 1, backgroundColor: Color.white }} />
    ),
})
