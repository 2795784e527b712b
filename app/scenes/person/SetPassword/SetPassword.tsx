import { StyleSheet, Text, View } from 'react-native'
import { Field } from '#/components/Field/Field'
import { FormPage } from '#/components/FormPage/FormPage'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { MAX_PASSWORD_LENGTH } from '#/data/limits'
import { SetPasswordModel } from './SetPasswordModel'

const field = {
  secureTextEntry: true,
  maxLength: MAX_PASSWORD_LENGTH,
  autoCapitalize: 'none',
  autoComplete: 'new-password',
} as const

export const SetPassword = screen({
  name: 'SetPassword',
  model: SetPasswordModel,
  draw: ({ model }) => (
    <FormPage title={i('设置密码')} done={i('确定')} onDone={model.onSavePress}>
      <View style={styles.body}>
        <Field
          {...field}
          value={model.password}
          onChangeText={model.onPasswordChange}
          before={<Text style={styles.label}>{i('新密码')}</Text>}
          placeholder={i('请输入新密码')}
          autoFocus
        />
        <Field
          {...field}
          value={model.confirm}
          onChangeText={model.onConfirmChange}
          onSubmitEditing={model.onSavePress}
          before={<Text style={styles.label}>{i('确认密码')}</Text>}
          placeholder={i('请再次输入密码')}
        />
      </View>
    </FormPage>
  ),
})

const styles = StyleSheet.create({
  body: { padding: 25, gap: 8 },
  label: { ...Font.font15, width: 80, color: Color.textDark },
})
