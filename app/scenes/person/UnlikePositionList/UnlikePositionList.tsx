import { StyleSheet, Text, View } from 'react-native'
import { TitleLine } from '#/components/JobhuntListItems/Row'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { Portrait } from '#/components/Portrait/Portrait'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { RemoveButton } from '../shared/RemoveButton'
import { UnlikePositionListModel } from './UnlikePositionListModel'

export const UnlikePositionList = screen({
  name: 'UnlikePositionList',
  model: UnlikePositionListModel,
  draw: ({ model }) => (
    <Page title={i('不感兴趣的职位')}>
      <PagingList
        model={model.list}
        renderItem={({ item }) => (
          <View style={styles.row}>
            <TitleLine name={item.positionName} end={item.salary} />
            <Text numberOfLines={1} style={styles.text}>
              {item.companyShortName}
            </Text>
            <View style={styles.line}>
              <Portrait id={item.avatar} size={28} />
              <Text numberOfLines={2} style={[styles.text, styles.boss]}>
                {item.bossName}·{item.bossPosition}
              </Text>
              <RemoveButton of={item.positionName} onPress={() => model.onRemovePress(item.id)} />
            </View>
          </View>
        )}
      />
    </Page>
  ),
})

const styles = StyleSheet.create({
  row: {
    gap: 4,
    paddingHorizontal: 20,
    paddingTop: 14,
    paddingBottom: 6,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { ...Font.font13, color: Color.textGray },
  boss: { flex: 1 },
})
