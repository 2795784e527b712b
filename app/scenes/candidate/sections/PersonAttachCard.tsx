import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font, fontScale } from '#/core/theme'

interface Props {
  text?: string
  btnText?: string
  /** Requests the file. */
  onClick: (param: { sendresume: true }) => void
}

/** Notice that the seeker has a resume file, which can be requested. */
export const PersonAttachCard = ({ text = i('该人才已上传简历'), btnText = i('点击获取'), onClick }: Props) => (
  <View style={styles.card}>
    <Icon name="folder" size={20} color={Color.orange} />
    <Text style={styles.text}>{text}</Text>
    <Press isFinal hitSlop={10} style={styles.button} onPress={() => onClick({ sendresume: true })}>
      <Text style={styles.buttonText}>{btnText}</Text>
    </Press>
  </View>
)

const styles = StyleSheet.create({
  card: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 6,
    borderColor: Color.orangeLight,
    backgroundColor: '#fff9f4',
  },
  text: { ...Font.font14, ...Font.fontBold, flex: 1, color: Color.textDark },
  button: { paddingHorizontal: 12, borderRadius: 13, backgroundColor: Color.orange },
  buttonText: { ...Font.font13, lineHeight: fontScale(26), color: Color.white },
})
