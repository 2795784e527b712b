import { View } from 'react-native'
import { PhoneLine } from '#/components/PhoneLine/PhoneLine'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { backFromSignIn } from '../shared/backFromSignIn'
import { EntryForm } from '../shared/EntryForm'
import { NextButton } from '../shared/NextButton'
import { TextLink } from '../shared/TextLink'
import { SignUpModel } from './SignUpModel'
import { styles } from './SignUpStyles'

interface Params {
  reset?: boolean
  kind?: string
  lock?: boolean
}

export const SignUp = screen({
  name: 'SignUp',
  page: '注册',
  model: SignUpModel,
  draw: ({ model, params: { reset, kind, lock } }: { model: SignUpModel; params: Params }) => (
    <EntryForm title={i('注册')} onBack={reset ? null : backFromSignIn(lock)} heading={i('请输入您的手机号')}>
      <PhoneLine model={model} onRegionPress={model.onRangePress} onSubmitEditing={model.onNextPress} />
      <NextButton text={i('下一步')} isReady={model.phone !== ''} onPress={model.onNextPress} />
      {kind === 'signUp' && <TextLink text={i('登录')} onPress={model.onSignIn} style={styles.signIn} />}
      <View style={styles.terms}>
        <TextLink text={i('《隐私条款》')} onPress={model.onPrivacyPress} />
        <TextLink text={i('《用户协议》')} onPress={model.onLicensePress} />
      </View>
    </EntryForm>
  ),
})
