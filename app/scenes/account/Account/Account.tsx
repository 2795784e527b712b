import { View } from 'react-native'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { Spinner } from '#/core/feedback/Spinner'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import { SignIn } from '../SignIn/SignIn'
import { backFromSignIn } from '../shared/backFromSignIn'
import { AccountModel } from './AccountModel'

/** Entry to the sign-in. */
export const Account = screen({
  name: 'Account',
  page: '登录',
  model: AccountModel,
  draw: ({ model, params }: { model: AccountModel; params: { lock?: boolean } }) =>
    model.kind === 'signIn' ? (
      <SignIn lock={params.lock} />
    ) : (
      <View style={{ flex: 1, backgroundColor: Color.white }}>
        <ScreenHeader title={i('登录/注册')} onBack={backFromSignIn(params.lock)} />
        <Spinner style={{ flex: 1 }} />
      </View>
    ),
})
