import { StyleSheet, Text, View } from 'react-native'
import { fittingSize } from '#/components/Chip/fittingSize'
import { CompanyLogo } from '#/components/JobhuntListItems/CompanyRow'
import { Press } from '#/components/Press/Press'
import { Color, fontScale, fontScaleV2, usePageSize } from '#/core/theme'
import { briefName } from '#/data/companyName'
import type { CompanyItem } from '#contract'

interface Props {
  data: readonly CompanyItem[]
  onPress: (id: string) => void
}

/** Grid of company logos, three to a line. */
export const CompanyCells = ({ data, onPress }: Props) => {
  const width = (usePageSize().width - 10) / 3
  return (
    <View style={styles.cells}>
      {data.map(company => (
        <Press key={company._id} onPress={() => onPress(company._id)} style={[styles.cell, { width }]}>
          <View style={styles.logo}>
            <CompanyLogo id={company.logo} size={90} />
          </View>
          <Text
            numberOfLines={1}
            style={[styles.name, fontScaleV2(Math.max(11, fittingSize(briefName(company), width - 4, 1, 13)))]}
          >
            {briefName(company)}
          </Text>
        </Press>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  cells: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 5, rowGap: 14, paddingTop: 8 },
  cell: { alignItems: 'center', gap: 6 },
  logo: { borderRadius: 12, overflow: 'hidden', backgroundColor: Color.lineDark },
  name: { lineHeight: fontScale(20), color: Color.text },
})
