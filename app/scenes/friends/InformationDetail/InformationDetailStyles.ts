import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

export const styles = StyleSheet.create({
  post: { gap: 12, padding: 20, borderBottomWidth: 10, borderColor: Color.lineDark },
  text: { ...Font.font16, color: Color.textDark },
  remove: { alignSelf: 'flex-start', minHeight: 32, justifyContent: 'center' },
  removeText: { ...Font.font13, color: Color.textGray },
  tabs: {
    height: 45,
    flexDirection: 'row',
    backgroundColor: Color.white,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  nothing: { ...Font.font14, marginVertical: 50, textAlign: 'center', color: Color.textGray },
  invitation: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', marginVertical: 50 },
  invitationText: { ...Font.font14, color: Color.textGray },
  replies: { alignSelf: 'flex-start', minHeight: 28, justifyContent: 'center' },
  repliesText: { ...Font.font13, color: Color.primary },
  liker: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 20,
    paddingVertical: 8,
    backgroundColor: Color.white,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  write: {
    flex: 1,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 20,
    backgroundColor: Color.backgroudV2,
  },
  writeText: { ...Font.font14, color: Color.textGray },
  like: { minWidth: 64, height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
})
