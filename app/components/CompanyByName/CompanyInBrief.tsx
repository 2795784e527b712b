import { StyleSheet, Text, View } from 'react-native'
import { IconCompanyIdentification } from '#/components/IconCompanyIdentification/IconCompanyIdentification'
import { CompanyLogo } from '#/components/JobhuntListItems/CompanyRow'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { CodeDictionary } from '#/data/CodeDictionary'
import { briefName } from '#/data/companyName'
import { IndustryTable } from '#/data/IndustryTable'
import type { FoundCompany } from '#contract'

interface Props {
  company: FoundCompany
  /** Also shows industry, size and the number of recruiters. */
  whole?: boolean
}

/** A company's logo and names, for a row or the top of a screen. */
export const CompanyInBrief = ({ company, whole = false }: Props) => {
  const { logo, name, status, industry, size, length } = company
  return (
    <View style={styles.row}>
      <CompanyLogo id={logo} size={48} />
      <View style={styles.words}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.short}>
            {briefName(company)}
          </Text>
          {status === '1' && <IconCompanyIdentification />}
        </View>
        <Text numberOfLines={whole ? undefined : 1} style={styles.name}>
          {name}
        </Text>
        {whole && (
          <>
            <View style={styles.line}>
              <Text style={styles.tag}>{i(IndustryTable.text(industry) || '不限')}</Text>
              <Text style={styles.tag}>{CodeDictionary['4001'].text(size) || '0-100人'}</Text>
            </View>
            <Text style={styles.name}>
              <Text style={styles.count}>{length}</Text>
              {i('个招聘者')}
            </Text>
          </>
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14, paddingVertical: 12 },
  words: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  short: { ...Font.font16, flexShrink: 1, color: Color.textDark },
  name: { ...Font.font13, color: Color.textGray },
  tag: {
    ...Font.font12,
    marginVertical: 4,
    paddingHorizontal: 6,
    borderRadius: 2,
    color: Color.textLight,
    backgroundColor: Color.lineDark,
  },
  count: { color: Color.primary },
})
