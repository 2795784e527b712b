import { observer } from 'mobx-react-lite'
import { type ComponentRef, type RefObject, useRef } from 'react'
import { StyleSheet, Text, type TextInput, View } from 'react-native'
import { Emoji } from '#/components/Emoji/Emoji'
import { FormPage } from '#/components/FormPage/FormPage'
import { Icon } from '#/components/Icon/Icon'
import { PhotoGrid } from '#/components/PhotoGrid/PhotoGrid'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { TextBox } from '#/components/TextEditor/TextBox'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { appModel } from '#/core/store/AppModel'
import { Color, Font } from '#/core/theme'
import { MAX_POST_LENGTH } from '#/data/limits'
import { PublishInformationModel } from './PublishInformationModel'

interface Props {
  model: PublishInformationModel
}

const Rules = observer(({ model }: Props) => {
  const { specification, rules } = model
  if (!specification?.content) return null
  return (
    <View style={styles.rules}>
      <Icon name="idea" size={18} color={Color.orange} />
      <View style={styles.words}>
        <Text style={styles.rulesText}>
          {rules.before}
          <Text accessibilityRole="button" onPress={model.onWechatPress} style={styles.link}>
            「{specification.wechat}」
          </Text>
          {rules.after}
        </Text>
        {!!specification.title && (
          <Press hitSlop={8} onPress={model.onSpecificationPress}>
            <Text style={[styles.rulesText, styles.link]}>{specification.title} &gt;&gt;</Text>
          </Press>
        )}
      </View>
    </View>
  )
})

const Publish = observer(({ model }: Props) => (
  <Press isFinal disabled={!model.mayPublish} onPress={() => void model.onPublishPress()} style={styles.publish}>
    <Text style={[styles.publishText, !model.mayPublish && styles.idle]}>{i('发布')}</Text>
  </Press>
))

const Emojis = observer(({ model, field }: Props & { field: RefObject<ComponentRef<typeof TextInput> | null> }) =>
  model.isChooseEmojiShow ? (
    <View style={styles.panel}>
      <Press accessibilityLabel={i('关闭')} onPress={model.onHideEmojiPress} style={styles.down}>
        <Icon name="down" size={20} color={Color.textGray} />
      </Press>
      <Emoji
        btnName={i('完成')}
        onEmojiPress={model.onEmojiPress}
        onDeleteTextPress={model.onDeleteTextPress}
        onSendPress={model.onHideEmojiPress}
        onClick={() => field.current?.focus()}
      />
    </View>
  ) : null,
)

const Post = observer(({ model }: Props) => {
  const field = useRef<ComponentRef<typeof TextInput>>(null)
  return (
    <View style={styles.page}>
      <FormPage title={i('发动态')} right={<Publish model={model} />}>
        <View style={styles.body}>
          <View style={styles.text}>
            <Portrait id={appModel.user.avatar} size={40} />
            <View style={styles.words}>
              <TextBox
                ref={field}
                value={model.textInfo}
                onChangeText={model.onChangePress}
                onPressIn={model.onHideEmojiPress}
                placeholder="这一刻的想法..."
                maxLength={MAX_POST_LENGTH}
              />
            </View>
          </View>
          <PhotoGrid photos={model.photos} />
          <View style={styles.bar}>
            <Press accessibilityLabel={i('照片')} onPress={() => void model.onSwitchPhotoPress()} style={styles.button}>
              <Icon name="images" size={26} color={Color.textLight} />
            </Press>
            <Press accessibilityLabel={i('表情')} onPress={model.onChooseEmojiPress} style={styles.button}>
              <Icon name="emoji" size={26} color={model.isChooseEmojiShow ? Color.primary : Color.textLight} />
            </Press>
          </View>
          <Rules model={model} />
        </View>
      </FormPage>
      <Emojis model={model} field={field} />
    </View>
  )
})

export const PublishInformation = screen({
  name: 'PublishInformation',
  page: '发布动态',
  model: PublishInformationModel,
  draw: ({ model }) => <Post model={model} />,
})

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  publish: { minWidth: 44, height: 44, alignItems: 'flex-end', justifyContent: 'center' },
  publishText: { ...Font.font16, color: Color.primary },
  idle: { color: Color.disabledText },
  body: { padding: 20, gap: 12 },
  text: { flexDirection: 'row', gap: 12 },
  words: { flex: 1, gap: 6 },
  bar: { flexDirection: 'row', gap: 8, marginLeft: -8 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  rules: { flexDirection: 'row', gap: 8, padding: 12, borderRadius: 6, backgroundColor: Color.CRegister.yellowLight },
  rulesText: { ...Font.font13, color: Color.textLight },
  link: { color: Color.primary },
  panel: { height: 300, backgroundColor: Color.backgroudV2 },
  down: { height: 36, alignItems: 'center', justifyContent: 'center' },
})
