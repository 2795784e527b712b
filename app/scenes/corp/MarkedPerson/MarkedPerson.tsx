import { StyleSheet, View } from 'react-native'
import { EngineerRow } from '#/components/JobhuntUser/EngineerRow'
import { JobhuntUser } from '#/components/JobhuntUser/JobhuntUser'
import { jobKinds } from '#/components/KindTabs/jobKinds'
import { KindTabs } from '#/components/KindTabs/KindTabs'
import { EmptyAdvice } from '#/components/ListEmptyIcon/EmptyAdvice'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { TabContent } from '#/components/TabContent/TabContent'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import { MarkedPersonModel, type MarkedPersonParams } from './MarkedPersonModel'

const advice = {
  mark: { lines: ['还没有关注的求职者！'], way: '去关注' },
  markOfPosition: { lines: ['没有求职者收藏该职位！'], way: '' },
  communication: { lines: ['还没有沟通中的求职者，', '快寻找心仪的候选人吧！'], way: '去寻找' },
  interview: { lines: ['还没有面试的求职者！'], way: '去邀约' },
}

const Empty = ({ model }: { model: MarkedPersonModel }) => {
  const { mod, positionId } = model.params
  return <EmptyAdvice {...advice[mod === 'mark' && positionId ? 'markOfPosition' : mod]} onPress={model.onMarkPress} />
}

export const MarkedPerson = screen({
  name: 'MarkedPerson',
  page: ({ title }: MarkedPersonParams) => title,
  model: MarkedPersonModel,
  draw: ({ model, params: { title } }) => (
    <Page title={title}>
      <View style={styles.tabs}>
        <KindTabs data={jobKinds()} active={model.kind} onPress={model.onKindPress} />
      </View>
      <View style={styles.list}>
        <TabContent tab={model.kind}>
          <PagingList
            model={model.list}
            ListEmptyComponent={<Empty model={model} />}
            renderItem={({ item }) =>
              item.kind === 'itcase' ? (
                <EngineerRow data={item} onPress={() => model.onPersonPress(item)} />
              ) : (
                <JobhuntUser data={item} type={item.kind} onPress={() => model.onPersonPress(item)} />
              )
            }
          />
        </TabContent>
      </View>
    </Page>
  ),
})

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row' },
  list: { flex: 1, paddingTop: 6, backgroundColor: Color.lineDark },
})
