import { ScrollView, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { Consent } from '#/components/Consent/Consent'
import { KivoHeader } from '#/components/KivoHeader/KivoHeader'
import { NetError } from '#/components/NetError/NetError'
import { Picture, type PictureName } from '#/components/Picture/Picture'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { appModel } from '#/core/store/AppModel'
import { Color, Styles, usePageSize } from '#/core/theme'
import { Pressable } from '#/platform/pressable'
import { settings } from '#/settings'
import { MainModel } from './MainModel'
import { styles } from './MainStyles'

const Choice = ({ picture, text, onPress }: { picture: PictureName; text: string; onPress: () => void }) => {
  const { width, height } = usePageSize()
  return (
    <View style={styles.choice}>
      {/* Sized so that both pictures, their buttons and the texts fit on the smallest phones. */}
      <Picture name={picture} width={Math.round(Math.min(width * 0.56, height * 0.26))} />
      <Button text={text} onPress={onPress} style={{ width: Math.round(width / 1.5) }} />
    </View>
  )
}

const Licence = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="link"
    onPress={onPress}
    style={({ pressed }) => [styles.licence, pressed && styles.pressed]}
  >
    <Text style={styles.small}>{text}</Text>
  </Pressable>
)

export const Main = screen({
  name: 'Main',
  page: '身份选择',
  model: MainModel,
  draw: ({ model }) => (
    <View style={styles.page}>
      <KivoHeader style={[Styles.header.content, { borderBottomWidth: 0, borderBottomColor: Color.white }]} />
      {appModel.user.mod === 'initCatch' ? (
        <NetError onReload={model.reloadApp} isPublic />
      ) : (
        <ScrollView contentContainerStyle={styles.choices} alwaysBounceVertical={false}>
          <Text style={styles.title}>{i('Kivo，专注日本好工作')}</Text>
          <Choice picture="icon_officeclerk_2" text={i('我要找工作')} onPress={model.onJobhuntPress} />
          <Choice picture="icon_temporaryworker_2" text={i('我要招聘')} onPress={model.onRecruitPress} />
          <View style={styles.footer}>
            <Licence text={i('营业执照')} onPress={model.onBusinessLicense} />
            <Text style={styles.small}>{i('、')}</Text>
            <Licence text={i('人力资源服务许可证')} onPress={model.onHrLicense} />
            <Text style={styles.small}>{i('、')}</Text>
            <Text style={styles.small}>{settings.registration}</Text>
          </View>
        </ScrollView>
      )}
      {model.shwoCM && <Consent onAgree={model.onAgree} onExitApp={model.onExitApp} />}
    </View>
  ),
})
