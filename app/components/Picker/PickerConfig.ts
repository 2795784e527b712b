import { Styles } from '#/core/theme'

/** Sizes of wheels, to be spread into a `DatePicker` or a question. */
export const PickerConfig = {
  First: { itemHeight: 50, itemNum: 3, textCss: Styles.font },
  ModalFirst: { itemHeight: 70, itemNum: 3, textCss: Styles.font },
} as const
