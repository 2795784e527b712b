import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i, nav } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { Section } from '../shared/Section'
import type { JobSummaryModel } from './JobSummaryModel'

interface Item {
  icon: IconName
  caption: string
  count: 'chatCount' | 'interviewCount' | 'markCount'
  title: string
  mod: 'communication' | 'interview' | 'mark'
}

const items: Item[] = [
  { icon: 'chat', caption: '沟通过', count: 'chatCount', title: '沟通过的求职者', mod: 'communication' },
  { icon: 'interview', caption: '面试', count: 'interviewCount', title: '邀约面试的求职者', mod: 'interview' },
  { icon: 'star', caption: '收藏', count: 'markCount', title: '收藏的求职者', mod: 'mark' },
]

/** The recruiter's figures: number of seekers by action, with links to the lists. */
export const PositionStatistics = observer(({ model }: { model: JobSummaryModel }) => (
  <Section title={i('职位招聘数据')}>
    <View style={styles.row}>
      {items.map(({ icon, caption, count, title, mod }) => (
        <Press
          key={mod}
          style={styles.item}
          onPress={() =>
            nav.go('markedPerson', {
              title: i(title),
              mod,
              positionId: model.data?._id,
              kind: model.data?.type === '1' ? 'arbeit' : 'employee',
            })
          }
        >
          <Icon name={icon} size={20} color={Color.primary} />
          <Text style={styles.text}>{`${i(caption)} ${model[count]}`}</Text>
        </Press>
      ))}
    </View>
  </Section>
))

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  item: {
    flex: 1,
    alignItems: 'center',
    gap: 6,
    paddingVertical: 14,
    borderRadius: 6,
    backgroundColor: Color.primaryLight,
  },
  text: { ...Font.font13, color: Color.textDark },
})
