import { Dimensions, StyleSheet } from 'react-native'
import { Tool } from '#/core/utils/screenSize'
import { lazy } from '#/data/lazy'
import { os } from '#/platform/os'
import { Color } from './Color'
import { Font, fontScale } from './Font'

const regular = { fontFamily: 'SourceHanSansCN-Regular' }
const underline = (width: number, color: string) => ({ borderBottomWidth: width, borderBottomColor: color })

const hasTallHeader = os === 'ios' && ([844, 926, 780].includes(Dimensions.get('window').height) || Tool.isPhone14pro())
/** Height of the status bar above a tall header. */
export const statusBarInset = hasTallHeader ? 44 : 0

const button = (backgroundColor: string) => ({
  height: 47,
  borderRadius: 4,
  alignItems: 'center' as const,
  justifyContent: 'center' as const,
  backgroundColor,
})
const buttonText = (color: string) => ({ ...regular, fontSize: fontScale(16), textAlign: 'center' as const, color })
const smallButton = (backgroundColor: string, borderColor?: string) => ({
  height: 34,
  borderRadius: 4,
  paddingHorizontal: 16,
  alignItems: 'center' as const,
  justifyContent: 'center' as const,
  backgroundColor,
  ...(borderColor && { borderWidth: 1, borderColor }),
})

const header = lazy(() =>
  StyleSheet.create({
    content: {
      backgroundColor: Color.white,
      ...underline(0.5, Color.line),
      elevation: 0,
      ...(hasTallHeader && { height: 44 + statusBarInset, paddingTop: statusBarInset }),
    },
    title: { ...Font.font18, color: Color.text },
    back: { width: 10 },
    right: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
    rightimgs: { flexDirection: 'row', alignItems: 'center' },
    righticon: { width: 21 },
  }),
)
const leftHeader = lazy(() =>
  StyleSheet.create({
    content: { backgroundColor: Color.white, ...underline(0.5, Color.line) },
    title: { ...Font.font18, color: Color.textDark },
    back: { width: 10 },
    titDiv: { flex: 1, alignItems: 'flex-start' },
    rightDiv: { flexDirection: 'row', alignItems: 'center' },
    rightIcon: { width: 21, height: 21 },
  }),
)
const body = lazy(() =>
  StyleSheet.create({
    content: { flex: 1, marginHorizontal: 25 },
    contentV2: { flex: 1, paddingHorizontal: 25 },
    background: { backgroundColor: Color.lineDark },
  }),
)
const btn = lazy(() =>
  StyleSheet.create({
    selectedBtn: button(Color.primary),
    selectedBtnOff: button(Color.primarySecond),
    unselectedBtn: button('#ccc'),
    leftBtn: button(Color.lineDark),
    disabledBtn: button(Color.disabled),
    selectedTxt: buttonText(Color.white),
    unselectedTxt: buttonText(Color.white),
    leftBtnTxt: buttonText(Color.textLight),
    disabledText: buttonText(Color.disabledText),
    btnContent: {
      borderTopWidth: 0.5,
      borderTopColor: Color.line,
      backgroundColor: Color.white,
      paddingHorizontal: 25,
      paddingVertical: 10,
    },
    emptySelectBtn: smallButton(Color.white, Color.primary),
    emptySelectTxt: { ...Font.font14, color: Color.primary },
    emptyUnselectBtn: smallButton(Color.white, Color.textGray),
    emptyUnselectTxt: { ...Font.font14, color: Color.textGray },
    itEmptySelectBtn: smallButton('rgb(230,245,243)', Color.primary),
    // Invisible border, as wide as that of the selected button.
    itEmptyUnselectBtn: smallButton('rgb(243,243,243)', 'rgb(243,243,243)'),
    itEmptyUnselectTxt: { ...Font.font14, color: 'rgb(102,102,102)' },
  }),
)
const customBtn = lazy(() =>
  StyleSheet.create({
    customizeBtn: {
      width: 100,
      height: 39,
      borderRadius: 4,
      backgroundColor: Color.primary,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
    },
    addIcon: { width: 18, height: 18 },
    customText: { ...regular, fontSize: fontScale(17), color: Color.white },
  }),
)
const item = lazy(() =>
  StyleSheet.create({
    itemContent: {
      backgroundColor: Color.white,
      height: 52,
      paddingHorizontal: 25,
      flexDirection: 'row',
      alignItems: 'center',
    },
    leftImg: { width: 17 },
    itemTit: { ...regular, flex: 1, fontSize: fontScale(15), color: Color.textDark },
    rightIcon: { width: 7 },
  }),
)
const row = lazy(() =>
  StyleSheet.create({
    content: underline(0.5, Color.line),
    title: { ...Font.font14, color: Color.textDark },
    text: { ...regular, fontSize: fontScale(13), color: Color.textDark },
  }),
)
const picker = lazy(() =>
  StyleSheet.create({
    container: { height: 249 },
    header: {
      backgroundColor: Color.white,
      height: 43,
      ...underline(1, Color.lineLight),
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingHorizontal: 15,
    },
    body: { backgroundColor: Color.white, height: 206 },
    cancel: { height: 18 },
    save: { height: 18 },
    mask: { backgroundColor: Color.mask },
    text: Font.font18,
  }),
)
const icon = lazy(() => StyleSheet.create({ right: { width: 7 } }))

/** Style groups, created lazily: a start needs few of them. */
export const Styles = {
  get header() {
    return header()
  },
  get leftHeader() {
    return leftHeader()
  },
  get body() {
    return body()
  },
  line: underline(0.5, Color.line),
  lineDark: underline(8, Color.lineDark),
  lineBold: (width = 3) => underline(width, Color.line),
  lineVertical: { width: 2, backgroundColor: Color.lineDark },
  font: regular,
  get btn() {
    return btn()
  },
  get customBtn() {
    return customBtn()
  },
  get icon() {
    return icon()
  },
  get item() {
    return item()
  },
  get row() {
    return row()
  },
  get picker() {
    return picker()
  },
}
