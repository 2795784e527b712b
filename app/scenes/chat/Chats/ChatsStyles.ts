import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

export const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },

  titles: { flex: 1, flexDirection: 'row', paddingLeft: 6 },
  title: { minHeight: 44, paddingHorizontal: 10, justifyContent: 'center' },
  titleText: { ...Font.font17, color: Color.textLight },
  titleShown: { ...Font.fontBold, color: Color.primary },
  bar: {
    position: 'absolute',
    bottom: 4,
    alignSelf: 'center',
    width: 20,
    height: 3,
    borderRadius: 2,
    backgroundColor: Color.primary,
  },
  titleDot: { position: 'absolute', top: 9, right: 3 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: 'red' },
  service: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  serviceBadge: { position: 'absolute', top: 4, right: 0 },
  clear: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 3, paddingLeft: 8, paddingRight: 15 },
  clearText: { ...Font.font13, color: Color.textLight },

  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 16,
    paddingRight: 6,
    paddingVertical: 6,
    backgroundColor: Color.primaryLight,
  },
  noticeText: { ...Font.font12, flex: 1, color: Color.text },
  noticeOpen: { minHeight: 32, justifyContent: 'center', paddingHorizontal: 10 },
  noticeOpenText: { ...Font.font13, ...Font.fontBold, color: Color.primary },
  noticeClose: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },

  row: { backgroundColor: Color.white },
  chosen: { backgroundColor: Color.lineDark },
  chat: { flexDirection: 'row', gap: 12, paddingLeft: 16 },
  avatar: { paddingVertical: 12 },
  badge: { position: 'absolute', top: 8, left: 34 },
  words: {
    flex: 1,
    minWidth: 0,
    justifyContent: 'center',
    gap: 4,
    paddingRight: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  who: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { ...Font.font16, flexShrink: 1, color: Color.textDark },
  partner: { color: Color.primary },
  gone: { ...Font.font12, color: Color.textGray },
  /** Gives way before the name does. */
  work: { ...Font.font12, flexShrink: 1000, color: Color.textGray },
  date: { ...Font.font12, color: Color.textGray },
  message: { ...Font.font13, color: Color.textGray },

  push: {
    gap: 6,
    marginHorizontal: 16,
    paddingVertical: 14,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  pushTitle: { ...Font.font15, ...Font.fontBold, flex: 1, color: Color.textDark },
  pushText: { ...Font.font13, color: Color.textLight },
})
