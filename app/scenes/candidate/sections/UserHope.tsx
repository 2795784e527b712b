import { StyleSheet, Text, View } from 'react-native'
import { FactLine } from '#/components/JobhuntListItems/FactLine'
import { WorksTag } from '#/components/WorksTag/WorksTag'
import { Color, Font } from '#/core/theme'
import type { WishInWords } from '../shared/words'
import { UserSection } from './UserSection'

const Wish = ({ places, hopePosition, industryDesc, salaryDesc, skillData }: WishInWords) => (
  <View style={styles.wish}>
    <View style={styles.line}>
      <View style={styles.facts}>
        <FactLine facts={[places.join('/'), hopePosition, industryDesc].filter(Boolean)} room={8} style={styles.fact} />
      </View>
      <Text style={styles.salary}>{salaryDesc}</Text>
    </View>
    <WorksTag data={skillData.map(({ name }) => name)} />
  </View>
)

/** Job wishes of a seeker. */
export const UserHope = ({ hope }: { hope: readonly WishInWords[] }) =>
  hope.length ? (
    <UserSection title="求职期望">
      {hope.map(wish => (
        <Wish key={wish._id} {...wish} />
      ))}
    </UserSection>
  ) : null

const styles = StyleSheet.create({
  wish: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  facts: { flex: 1 },
  fact: { ...Font.font14, color: Color.text },
  salary: { ...Font.font15, color: Color.primary },
})
