import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

export const JobSummaryStyles = StyleSheet.create({
  // A long name takes the whole line.
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: 12,
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
  name: { ...Font.font20, ...Font.fontBold, color: Color.textDark, flexShrink: 1, marginRight: 'auto' },
  salary: { ...Font.font18, ...Font.fontBold, color: Color.primary },
  longSalary: { ...Font.font14, ...Font.fontBold },
  company: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 20, paddingVertical: 14 },
  companyTexts: { flex: 1, gap: 2 },
  companyLine: { flexDirection: 'row', alignItems: 'center' },
  companyName: { ...Font.font15, color: Color.textDark, flexShrink: 1 },
  companyFacts: { ...Font.font12, color: Color.textGray },
  map: { height: 300 },
  mapPicture: { width: '100%', height: 300 },
  mapCard: {
    position: 'absolute',
    top: 14,
    left: 20,
    right: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 6,
    backgroundColor: Color.white,
    boxShadow: '0 2px 10px rgba(0, 0, 0, 0.15)',
  },
  mapTexts: { flex: 1 },
  mapTitle: { ...Font.font12, color: Color.textGray },
  mapAddress: { ...Font.font14, color: Color.textDark },
  third: { flex: 1 },
  twoThirds: { flex: 2 },
})
