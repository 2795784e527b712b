import { observer } from 'mobx-react-lite'
import { type ComponentRef, useRef } from 'react'
import { Field } from '#/components/Field/Field'
import { HeGui } from '#/components/HeGui/HeGui'
import { PhoneLine } from '#/components/PhoneLine/PhoneLine'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { MAX_PASSWORD_LENGTH } from '#/data/limits'
import type { TextInput } from '#/platform/textInput'
import { EntryForm } from '../shared/EntryForm'
import { NextButton } from '../shared/NextButton'
import { TextLink } from '../shared/TextLink'
import { PasswordModel } from './PasswordModel'
import { styles } from './PasswordStyles'

const Fields = observer(({ model }: { model: PasswordModel }) => {
  const password = useRef<ComponentRef<typeof TextInput>>(null)
  const goOn = () => (model.password ? model.onNextPress() : password.current?.focus())
  return (
    <>
      {model.mode === 'phone' ? (
        <PhoneLine model={model} onSubmitEditing={goOn} />
      ) : (
        <Field
          value={model.email}
          onChangeText={model.onEmailChange}
          onClear={model.onClearEmailPress}
          onSubmitEditing={goOn}
          placeholder={i('请输入您的邮箱地址')}
          keyboardType="email-address"
          autoComplete="email"
          autoFocus
        />
      )}
      <Field
        ref={password}
        value={model.password}
        onChangeText={model.onPasswordChange}
        onSubmitEditing={model.onNextPress}
        placeholder={i('请输入密码')}
        maxLength={MAX_PASSWORD_LENGTH}
        autoComplete="current-password"
        autoCapitalize="none"
        returnKeyType="go"
        secureTextEntry
      />
    </>
  )
})

export const Password = screen({
  name: 'Password',
  page: '密码登录',
  model: PasswordModel,
  draw: ({ model }) => {
    const byPhone = model.mode === 'phone'
    return (
      <EntryForm title={i('密码登录')} heading={i(byPhone ? '请输入您的手机号' : '请输入您的邮箱地址')}>
        <Fields model={model} />
        <NextButton text={i('登录')} isReady={model.password !== '' && model.isAgree} onPress={model.onNextPress} />
        <TextLink
          text={i(byPhone ? '使用邮箱登录' : '使用手机登录')}
          onPress={byPhone ? model.onEmailLoginPress : model.onPhoneLoginPress}
          style={styles.mode}
        />
        <HeGui onAgreeHeGui={model.onAgreeHeGui} />
      </EntryForm>
    )
  },
})
