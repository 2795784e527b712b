import { type DateType, dateWheels, type PickedDate, startOf } from '#/components/DatePicker/dateWheels'
import { PickerConfig } from '#/components/Picker/PickerConfig'
import { i } from '#/core/ServiceHub'
import { PickerModal } from './PickerModal'

interface Question {
  title?: string
  /** "birth" allows years from 1950 on. */
  type?: DateType
  /** Initial date: "YYYY-MM-DD" or "YYYY-MM". */
  value?: string
  /** Format of `key` in the result. */
  formatDate?: 'YYYY-MM-DD' | 'YYYY-MM'
}

/** Asks for the year and month of a past date: `await DateModal.ask({…})`. */
export const DateModal = {
  async ask({
    title = i('时间段'),
    type = 'end',
    value,
    formatDate = 'YYYY-MM-DD',
  }: Question = {}): Promise<PickedDate | undefined> {
    const { rules, read } = dateWheels({ type, minYear: type === 'birth' ? 1950 : 1990 })
    const look = { ...PickerConfig.ModalFirst, showChinese: true }
    const chosen = await PickerModal.ask({ ...look, ...rules, title, chosen: startOf(value) })
    if (!chosen) return undefined
    const date = read(chosen)
    return { ...date, key: date.key.slice(0, formatDate.length) }
  },
}
