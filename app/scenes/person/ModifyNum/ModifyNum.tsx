import { StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { FormPage } from '#/components/FormPage/FormPage'
import { PhoneLine } from '#/components/PhoneLine/PhoneLine'
import { Press } from '#/components/Press/Press'
import { i, nav } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { ModifyNumModel } from './ModifyNumModel'

export const ModifyNum = screen({
  name: 'ModifyNum',
  page: '修改手机号',
  model: ModifyNumModel,
  draw: ({ model }) => (
    <FormPage title={i('修改手机号')}>
      <View style={styles.body}>
        <Text style={styles.now}>
          {i('当前手机号')} {model.known.slice(0, -8)}****{model.known.slice(-4)}
        </Text>
        <PhoneLine model={model} placeholder={i('请输入新手机号')} onSubmitEditing={model.onNext} />
        <Button text={i('获取验证码')} onPress={model.onNext} style={model.phone ? undefined : styles.pale} />
        <Press accessibilityRole="link" onPress={() => nav.go('customerService')} style={styles.help}>
          <Text style={styles.link}>{i('联系客服')}</Text>
        </Press>
      </View>
    </FormPage>
  ),
})

const styles = StyleSheet.create({
  body: { padding: 25, gap: 24 },
  now: { ...Font.font15, color: Color.textLight },
  pale: { backgroundColor: Color.primarySecond },
  help: { alignSelf: 'center', minHeight: 44, justifyContent: 'center' },
  link: { ...Font.font14, color: Color.textGray, textDecorationLine: 'underline' },
})
