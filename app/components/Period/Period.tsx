import { StyleSheet, Text, View } from 'react-native'
import type { DateType } from '#/components/DatePicker/dateWheels'
import { DateModal } from '#/components/PickerModal/DateModal'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

/** End of an ongoing period. */
export const PRESENT_END = '至今'

export interface Months {
  /** "YYYY-MM" */
  start?: string
  /** "YYYY-MM", or `PRESENT_END`. */
  end?: string
}

/** True if both months are given and in order; they may be equal. */
export const isPeriod = ({ start, end }: Months) => Boolean(start && end && (end === PRESENT_END || start <= end))

interface Asked {
  placeholder: string
  /** Title above the wheels. */
  title?: string
  type?: DateType
  /** Initial month of the wheels. */
  first: string
}

interface Props {
  value: Months
  onChange: (value: Months) => void
  start: Asked
  end: Asked
  /** Offers `PRESENT_END` beside the end. */
  untilNow?: boolean
}

/** Two fields for the first and the last month of a period. */
export const Period = ({ value, onChange, untilNow = false, ...asked }: Props) => {
  const isOpen = value.end === PRESENT_END
  const ask = async (side: 'start' | 'end') => {
    const { title, type = '', first } = asked[side]
    const known = value[side]
    const month = await DateModal.ask({
      title,
      type,
      value: known && known !== PRESENT_END ? known : first,
      formatDate: 'YYYY-MM',
    })
    if (month) onChange({ ...value, [side]: month.key })
  }
  const half = (side: 'start' | 'end') => {
    const [year, month] = value[side] === PRESENT_END ? [] : (value[side]?.split('-') ?? [])
    const { placeholder } = asked[side]
    return (
      <Press
        accessibilityLabel={i(placeholder) + (year ? ` ${year}年${month}月` : '')}
        onPress={() => ask(side)}
        style={[styles.half, side === 'end' && isOpen && styles.dimmed]}
      >
        <Text numberOfLines={1} style={[styles.text, !year && styles.placeholder]}>
          {year ? `${year}年${month}月` : i(placeholder)}
        </Text>
      </Press>
    )
  }
  return (
    <View style={styles.bar}>
      {half('start')}
      <Text style={styles.text}>—</Text>
      {half('end')}
      {untilNow && (
        <Press aria-selected={isOpen} onPress={() => onChange({ ...value, end: PRESENT_END })} style={styles.now}>
          <Text style={[styles.text, isOpen && styles.chosen]}>{PRESENT_END}</Text>
        </Press>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Color.disabledText,
  },
  half: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  dimmed: { opacity: 0.5 },
  text: { ...Font.font14, color: Color.text },
  placeholder: { color: Color.CRegister.placeHolderColor },
  now: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: 14 },
  chosen: { color: Color.primary },
})
