import { StyleSheet } from 'react-native'
import { Press } from '#/components/Press/Press'
import { TalentFace } from '#/components/TalentFace/TalentFace'
import { Color } from '#/core/theme'
import { DegreeBadge, VisaBadge } from './badges'
import type { engineerItem } from './engineerItem'

type Engineer = Awaited<ReturnType<typeof engineerItem>>

/** Row of an engineer who looks for work. */
export const EngineerRow = ({ data, onPress }: { data: Engineer; onPress: () => void }) => (
  <Press onPress={onPress} style={styles.row}>
    <TalentFace
      talent={data}
      badges={
        <>
          <VisaBadge visaType={data.visaType} />
          <DegreeBadge degreeType={data.maxDegree} />
        </>
      }
    />
  </Press>
)

const styles = StyleSheet.create({
  row: { marginBottom: 10, paddingHorizontal: 16, paddingVertical: 14, backgroundColor: Color.white },
})
