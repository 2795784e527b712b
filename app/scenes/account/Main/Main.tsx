import { Modal, Pressable, ScrollView, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { KivoHeader } from '#/components/KivoHeader/KivoHeader'
import { NetError } from '#/components/NetError/NetError'
import { Picture, type PictureName } from '#/components/Picture/Picture'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { settings } from '#/core/settings'
import { appModel } from '#/core/store/AppModel'
import { Color, Styles } from '#/core/theme'
import { MainModel } from './MainModel'
import { styles } from './MainStyles'

const Choice = ({ picture, text, onPress }: { picture: PictureName; text: string; onPress: () => void }) => (
  <View style={styles.choice}>
    <Picture name={picture} width={190} />
    <Button text={text} onPress={onPress} style={styles.button} />
  </View>
)

const Link = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Text accessibilityRole="link" onPress={onPress} style={styles.link} suppressHighlighting>
    {text}
  </Text>
)

const Consent = ({ model }: { model: MainModel }) => (
  <Modal visible={model.shwoCM} transparent animationType="fade" statusBarTranslucent>
    <View style={styles.mask}>
      <View style={styles.card} testID="consent">
        <ScrollView contentContainerStyle={styles.terms}>
          <Text style={styles.cardTitle}>{i('隐私条款和用户协议')}</Text>
          <Text style={styles.cardText}>
            {i(
              '欢迎使用Kivo App! 请务必仔细阅读，并充分理解“隐私条款”和“用户协议”的详细内容。Kivo为了向您提供更便捷的服务，我们需要收集您的设备信息、操作日志等个人信息。',
            )}
          </Text>
          <Text style={styles.cardText}>
            {i('您可以阅读')}
            <Link text={i('《用户协议》')} onPress={model.goLicense} />
            {i('和')}
            <Link text={i('《隐私条款》')} onPress={model.goPrivacy} />
            {i('详细了解。如您同意，请点击"同意"开始接受我们的服务。')}
          </Text>
        </ScrollView>
        <View style={styles.answers}>
          <Pressable accessibilityRole="button" onPress={model.onExitApp} style={styles.answer}>
            <Text style={styles.no}>{i('暂不使用')}</Text>
          </Pressable>
          <Pressable accessibilityRole="button" onPress={model.onAgree} style={[styles.answer, styles.second]}>
            <Text style={styles.yes}>{i('同意')}</Text>
          </Pressable>
        </View>
      </View>
    </View>
  </Modal>
)

export const Main = screen({
  name: 'Main',
  page: '身份选择',
  model: MainModel,
  draw: ({ model }) => (
    <View style={styles.page}>
      <KivoHeader style={[Styles.header.content, { borderBottomWidth: 0, borderBottomColor: Color.white }]} />
      {appModel.user.mod === 'initCatch' ? (
        <NetError onReload={model.reloadApp} />
      ) : (
        <>
          <Text style={styles.title}>{i('Kivo，专注日本好工作')}</Text>
          <Choice picture="icon_officeclerk_2" text={i('我要找工作')} onPress={model.onJobhuntPress} />
          <Choice picture="icon_temporaryworker_2" text={i('我要招聘')} onPress={model.onRecruitPress} />
          <Text style={styles.footer}>
            <Text accessibilityRole="link" onPress={model.onBusinessLicense}>
              {i('营业执照')}
            </Text>
            {i('、')}
            <Text accessibilityRole="link" onPress={model.onHrLicense}>
              {i('人力资源服务许可证')}
            </Text>
            {i('、')}
            {settings.registration}
          </Text>
        </>
      )}
      <Consent model={model} />
    </View>
  ),
})
