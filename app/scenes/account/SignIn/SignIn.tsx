import { Text, View } from 'react-native'
import { HeGui } from '#/components/HeGui/HeGui'
import { Icon } from '#/components/Icon/Icon'
import { PhoneLine } from '#/components/PhoneLine/PhoneLine'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import { backFromSignIn } from '../shared/backFromSignIn'
import { EntryForm } from '../shared/EntryForm'
import { NextButton } from '../shared/NextButton'
import { TextLink } from '../shared/TextLink'
import { SignInModel } from './SignInModel'
import { styles } from './SignInStyles'

const Wechat = ({ onPress }: { onPress: () => void }) => (
  <View style={styles.wechat}>
    <View style={styles.words}>
      <View style={styles.dash} />
      <Text style={styles.text}>{i('使用微信登录')}</Text>
      <View style={styles.dash} />
    </View>
    <Press accessibilityLabel={i('使用微信登录')} onPress={onPress} style={styles.button}>
      <Icon name="wechat" filled size={26} color={Color.white} />
    </Press>
  </View>
)

export const SignIn = screen({
  name: 'SignIn',
  page: '登录/注册',
  model: SignInModel,
  draw: ({ model, params }: { model: SignInModel; params: { lock?: boolean } }) => (
    <EntryForm title={i('登录/注册')} onBack={backFromSignIn(params.lock)} heading={i('请输入您的手机号')}>
      <PhoneLine model={model} onSubmitEditing={model.onNextPress} />
      <NextButton text={i('下一步')} isReady={model.phone !== '' && model.isAgree} onPress={model.onNextPress} />
      <TextLink text={i('密码登录')} onPress={model.onPasswordLoginPress} style={styles.password} />
      {model.wechat && <Wechat onPress={model.onWechatPress} />}
      <HeGui onAgreeHeGui={model.onAgreeHeGui} />
    </EntryForm>
  ),
})
