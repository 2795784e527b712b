import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Picture } from '#/components/Picture/Picture'
import { Press } from '#/components/Press/Press'
import { offerUpload } from '#/core/actions/offerUpload'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import type { JobHuntModel } from '../JobHunt/JobHuntModel'

/** Suggestion to upload an attachment resume. */
const GuideAttachCard = ({ onPressClose }: { onPressClose: () => void }) => (
  <View>
    <View style={styles.card}>
      <View style={styles.words}>
        <Text style={styles.title}>
          {i('您还未')}
          <Text style={styles.strong}>{i('上传附件简历')}</Text>
        </Text>
        <Text style={styles.text}>{i('轻松上传附件简历,   让HR更快看到您的精彩')}</Text>
        <Press onPress={offerUpload} style={styles.button}>
          <Icon name="upload" size={14} color={Color.white} />
          <Text style={styles.upload}>{i('上传')}</Text>
        </Press>
      </View>
      <Picture name="icon_officeclerk_2" width={110} />
      <Press accessibilityLabel={i('关闭')} hitSlop={10} onPress={onPressClose} style={styles.close}>
        <Icon name="close" size={16} color={Color.textGray} />
      </Press>
    </View>
    <View style={styles.band} />
  </View>
)

/** Top of the tab's lists: the suggestion, until the seeker has a resume or closes it. */
export const AttachHead = observer(({ tab }: { tab: JobHuntModel }) =>
  !tab.isHasAttach && tab.isShowAttachCard ? <GuideAttachCard onPressClose={tab.onCloseAttachCard} /> : null,
)

const styles = StyleSheet.create({
  card: {
    height: 135,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 16,
    paddingRight: 20,
    backgroundColor: Color.white,
  },
  words: { flex: 1, gap: 4, alignItems: 'flex-start' },
  title: { ...Font.font17, ...Font.fontBold, color: Color.textDark },
  strong: { color: '#FFA115' },
  text: { ...Font.font12, color: Color.textGray },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    marginTop: 4,
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 14,
    backgroundColor: Color.primary,
  },
  upload: { ...Font.font13, color: Color.white },
  close: { position: 'absolute', top: 8, right: 8 },
  band: { height: 10, backgroundColor: '#f6f6f6' },
})
