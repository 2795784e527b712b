import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { KivoHeader } from '#/components/KivoHeader/KivoHeader'
import { Press } from '#/components/Press/Press'
import { i, nav } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { SearchField } from './SearchField'

interface Props extends Omit<ComponentProps<typeof SearchField>, 'style'> {
  /** Selected place, shown before the field. */
  place?: ReactNode
}

/** Header of a search page: the field and a cancel button. */
export const SearchBar = ({ place, ...field }: Props) => (
  <KivoHeader>
    {place}
    {place && <View style={styles.divider} />}
    <SearchField {...field} style={[styles.field, !place && styles.first]} />
    <Press onPress={nav.cancel} style={styles.cancel}>
      <Text style={styles.cancelText}>{i('取消')}</Text>
    </Press>
  </KivoHeader>
)

const styles = StyleSheet.create({
  divider: { width: 1, height: 16, marginHorizontal: 10, backgroundColor: Color.line },
  field: { flex: 1, height: 34 },
  first: { marginLeft: 16 },
  cancel: { height: 44, justifyContent: 'center', paddingHorizontal: 14 },
  cancelText: { ...Font.font15, color: Color.textLight },
})
