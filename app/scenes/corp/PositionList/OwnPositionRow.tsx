import { StyleSheet, Text, View } from 'react-native'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { HomeTag } from '#/components/JobhuntListItems/HomeTag'
import { Row, TitleLine } from '#/components/JobhuntListItems/Row'
import { StatusChip } from '#/components/PublishStatus/StatusChip'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import type { OwnCase, OwnJob } from './ownPosition'

/** Icons for the target group of an IT case: partner companies, single engineers, or both. */
const audiences = {
  all: ['partner', 'profile'],
  business: ['partner'],
  personal: ['profile'],
} as const
const Audience = ({ of }: { of: keyof typeof audiences }) => (
  <View
    accessible
    accessibilityLabel={audiences[of].map(icon => i(icon === 'partner' ? '協力' : '個人')).join('・')}
    style={styles.audience}
  >
    {audiences[of].map(icon => (
      <Icon key={icon} name={icon} size={16} color={Color.primary} />
    ))}
  </View>
)

const Fact = ({ icon, text }: { icon: IconName; text: string }) =>
  text ? (
    <View style={styles.fact}>
      <Icon name={icon} size={14} color={Color.textGray} />
      <Text numberOfLines={1} style={styles.text}>
        {text}
      </Text>
    </View>
  ) : (
    <View style={styles.fact} />
  )

/** Period, place and date: on one line if they are short enough. */
const CaseLines = ({ time, city, updateDate }: OwnCase) => {
  const date = <Text style={styles.date}>{updateDate}</Text>
  if (time.length <= 14 && city.length <= 3) {
    return (
      <View style={styles.line}>
        <Fact icon="period" text={time} />
        {city ? <Fact icon="location" text={city} /> : null}
        {date}
      </View>
    )
  }
  return (
    <>
      <View style={styles.line}>
        <Fact icon="period" text={time} />
        {date}
      </View>
      <View style={styles.line}>
        <Fact icon="location" text={city} />
      </View>
    </>
  )
}

export const OwnPositionRow = ({ data, onPress }: { data: OwnJob | OwnCase; onPress: () => void }) => (
  <Row onPress={onPress}>
    <View style={styles.line}>
      {data.isCase && data.icon !== '' && <Audience of={data.icon} />}
      <View style={styles.title}>
        <TitleLine name={data.name} bonus={data.bonus} end={<StatusChip status={data.status} />} />
      </View>
    </View>
    {data.isCase ? (
      <>
        {data.managerAccount !== '' && (
          <Text numberOfLines={1} style={styles.text}>
            {i('管理番号：')}
            {data.managerAccount}
          </Text>
        )}
        <CaseLines {...data} />
      </>
    ) : (
      <View style={styles.line}>
        <HomeTag data={data.tags} style={styles.tags} />
        <Text style={styles.date}>{data.updateDate}</Text>
      </View>
    )}
    {data.status === '3' && (
      <Text numberOfLines={1} style={styles.refused}>
        [{i('クリックして審査失敗の原因を調べます。')}]
      </Text>
    )}
  </Row>
)

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  tags: { flex: 1 },
  audience: { flexDirection: 'row', gap: 2 },
  fact: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { ...Font.font13, flexShrink: 1, color: Color.textLight },
  date: { ...Font.font13, marginLeft: 'auto', color: '#949494' },
  refused: { ...Font.font12, color: Color.red },
})
