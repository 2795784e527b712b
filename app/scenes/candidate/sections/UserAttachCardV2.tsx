import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font, fontScale } from '#/core/theme'
import type { ReceiveAttachRecord } from '#contract'

export const UserAttachCardV2Config = { type: { requestAttach: '1', downloadAttach: '2' } } as const
const { requestAttach, downloadAttach } = UserAttachCardV2Config.type

interface Props {
  type?: string
  receiveAttach?: Partial<ReceiveAttachRecord>
  /** Requests the file. */
  onClick: (param: { sendresume: true }) => void
  onClickDownload: () => void
}

/** The seeker's resume file: to request, or already received. */
export const UserAttachCardV2 = ({ type = requestAttach, receiveAttach = {}, onClick, onClickDownload }: Props) => {
  const [file] = receiveAttach.attach ?? []
  const isThere = type === downloadAttach
  if (isThere ? !file : type !== requestAttach) return null
  return (
    <View style={[styles.card, isThere && styles.there]}>
      <Icon name={isThere ? 'file' : 'folder'} size={20} color={isThere ? Color.primary : Color.orange} />
      <Text style={styles.text} numberOfLines={1}>
        {i(isThere ? (file?.name ?? '') : '该人才已上传简历')}
      </Text>
      {isThere && <Text style={styles.size}>{sizeOf(file?.size)}KB</Text>}
      <Press
        isFinal
        hitSlop={10}
        style={[styles.button, isThere && styles.download]}
        onPress={() => (isThere ? onClickDownload() : onClick({ sendresume: true }))}
      >
        <Text style={styles.buttonText}>{i(isThere ? '去下载' : '去获取')}</Text>
      </Press>
    </View>
  )
}

const sizeOf = (size: unknown) => (typeof size === 'number' && size > 0 ? Math.round(size) : 0)

const styles = StyleSheet.create({
  card: {
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderRadius: 6,
    backgroundColor: Color.orangeLight,
  },
  there: { backgroundColor: Color.primaryLight },
  text: { ...Font.font14, flex: 1, color: Color.textDark },
  size: { ...Font.font12, color: Color.textGray },
  button: { paddingHorizontal: 12, borderRadius: 13, backgroundColor: Color.orange },
  download: { backgroundColor: Color.primary },
  buttonText: { ...Font.font13, lineHeight: fontScale(26), color: Color.white },
})
