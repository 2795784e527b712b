import { StyleSheet, Text, View } from 'react-native'
import { IconCompanyIdentification } from '#/components/IconCompanyIdentification/IconCompanyIdentification'
import { Color, Font } from '#/core/theme'
import { HomeTag } from './HomeTag'
import { PositionBottom } from './PositionBottom'
import { RecruiterBottom } from './Publisher'
import type { PositionRowData } from './positionRow'
import { Row, type RowProps, TitleLine } from './Row'

interface Props extends RowProps {
  data?: PositionRowData
}

/** Row of a full-time or hourly position. */
export const EmployeePosition = ({ data = {}, ...row }: Props) => (
  <Row {...row}>
    <TitleLine name={data.name} bonus={data.bonus} end={data.salary} />
    <HomeTag data={data.tags} />
    <View style={styles.company}>
      <Text numberOfLines={1} style={styles.companyName}>
        {data.companyName}
      </Text>
      {data.companyStatus === '1' && <IconCompanyIdentification />}
    </View>
    <PositionBottom leftText={data.companySizeIndustry} rightText={data.updateAt} />
  </Row>
)

/** Row of a position above its recruiter. */
export const EmployeePositionInBoss = EmployeePosition

/** Row of a position on its company's page, with the recruiter in place of the company. */
export const EmployeePositionInCompany = ({ data = {}, ...row }: Props) => (
  <Row {...row}>
    <TitleLine name={data.name} bonus={data.bonus} end={data.salary} />
    <HomeTag data={data.tags} />
    <RecruiterBottom {...data} />
  </Row>
)

/** Row of a position in the list of a recruiter's positions. */
export const EmployeePositionInFundraising = ({ data = {}, ...row }: Props) => (
  <Row {...row}>
    <TitleLine name={data.name} bonus={data.bonus} end={data.salary} />
    <View style={styles.compact}>
      <View style={styles.tags}>
        <HomeTag data={data.tags} />
      </View>
      <Text style={styles.time}>{data.updateAt}</Text>
    </View>
  </Row>
)

const styles = StyleSheet.create({
  company: { flexDirection: 'row', alignItems: 'center' },
  companyName: { ...Font.font14, maxWidth: '90%', color: Color.text },
  compact: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  tags: { flex: 1 },
  time: { ...Font.font13, color: '#949494' },
})
