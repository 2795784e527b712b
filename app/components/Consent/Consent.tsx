import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { DialogButtons } from '#/components/DialogButtons/DialogButtons'
import { AppModal } from '#/core/feedback/AppModal'
import { i, log } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { type LegalPage, legalPages } from '#/core/tool'
import { phone } from '#/platform/phone'

const browse = (page: LegalPage) => {
  const address = legalPages.address(page)
  return phone.openUrl(address).catch(() => log.error('An error occurred', address))
}
const goLicense = () => browse('license_jp')
const goPrivacy = () => browse('privacy_jp')

const Link = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Text accessibilityRole="link" onPress={onPress} style={styles.link} suppressHighlighting>
    {text}
  </Text>
)

/** Asks for consent to the terms on Android. Only its two buttons close it. */
export const Consent = ({ onAgree, onExitApp }: { onAgree: () => void; onExitApp: () => void }) => (
  <AppModal label={i('隐私条款和用户协议')} animationType="fade">
    <View style={styles.mask}>
      <View style={styles.card} testID="consent">
        <ScrollView contentContainerStyle={styles.terms}>
          <Text style={styles.title}>{i('隐私条款和用户协议')}</Text>
          <Text style={styles.text}>
            {i(
              '欢迎使用Kivo App! 请务必仔细阅读，并充分理解“隐私条款”和“用户协议”的详细内容。Kivo为了向您提供更便捷的服务，我们需要收集您的设备信息、操作日志等个人信息。',
            )}
          </Text>
          <Text style={styles.text}>
            {i('您可以阅读')}
            <Link text={i('《用户协议》')} onPress={goLicense} />
            {i('和')}
            <Link text={i('《隐私条款》')} onPress={goPrivacy} />
            {i('详细了解。如您同意，请点击"同意"开始接受我们的服务。')}
          </Text>
        </ScrollView>
        <DialogButtons
          actions={[
            { text: i('暂不使用'), onPress: onExitApp },
            { text: i('同意'), onPress: onAgree },
          ]}
        />
      </View>
    </View>
  </AppModal>
)

const styles = StyleSheet.create({
  mask: { flex: 1, backgroundColor: Color.mask, alignItems: 'center', justifyContent: 'center' },
  card: { width: '80%', maxHeight: '80%', backgroundColor: Color.white, borderRadius: 8, overflow: 'hidden' },
  terms: { padding: 20, gap: 12 },
  title: { ...Font.font17, ...Font.fontBold, color: Color.textDark, textAlign: 'center' },
  text: { ...Font.font14, color: Color.text },
  link: { color: Color.primary },
})
