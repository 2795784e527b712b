import { Styles } from '#/core/theme'

/** Sizes of wheels, as props for a `DatePicker` or a sheet. */
export const PickerConfig = {
  First: { itemHeight: 50, itemNum: 3, textCss: Styles.font },
  ModalFirst: { itemHeight: 70, itemNum: 3, textCss: Styles.font },
} as const
