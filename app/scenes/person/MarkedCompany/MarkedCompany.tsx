import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'
import { CompanyRow } from '#/components/JobhuntListItems/CompanyRow'
import { EmployeePosition } from '#/components/JobhuntListItems/EmployeePosition'
import { ItCaseRow } from '#/components/JobhuntListItems/ItCaseRow'
import { jobKinds } from '#/components/KindTabs/jobKinds'
import { KindTabs } from '#/components/KindTabs/KindTabs'
import { EmptyAdvice } from '#/components/ListEmptyIcon/EmptyAdvice'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { TabContent } from '#/components/TabContent/TabContent'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import { MarkedCompanyModel, type MarkedParams } from './MarkedCompanyModel'

const advice = {
  markedCompany: ['关注后，第一时间收到该公司发布的与您相关的职位。'],
  communication: ['还没有沟通中的职位', '快寻找心仪的工作吧！'],
  interview: ['没有邀约面试的职位', '先看看别的职位吧！'],
  delivery: ['还没有已投递的职位', '快寻找心仪的工作吧！'],
  mark: ['关注的公司还没有新职位与您相符，', '先看看别的职位吧！'],
}

const Empty = ({ model: { mod, onMarkPress } }: { model: MarkedCompanyModel }) => (
  <EmptyAdvice lines={advice[mod]} way={mod === 'markedCompany' ? '去关注' : '去寻找'} onPress={onMarkPress} />
)

const Positions = observer(({ model }: { model: MarkedCompanyModel }) => (
  <TabContent tab={model.kind}>
    <PagingList
      model={model.positions}
      ListEmptyComponent={<Empty model={model} />}
      renderItem={({ item }) =>
        item.type === '2' ? (
          <ItCaseRow data={item} publisher onPress={() => model.onITCasePress(item.id)} />
        ) : (
          <EmployeePosition data={item} onPress={() => model.onPositionPress(item.id)} />
        )
      }
    />
  </TabContent>
))

export const MarkedCompany = screen({
  name: 'MarkedCompany',
  page: ({ title }: MarkedParams) => title,
  model: MarkedCompanyModel,
  draw: ({ model, params: { title } }) => (
    <Page title={title}>
      {model.mod === 'markedCompany' ? (
        <PagingList
          model={model.companies}
          ListEmptyComponent={<Empty model={model} />}
          renderItem={({ item }) => <CompanyRow data={item} onPress={() => model.onCompanyPress(item.id)} />}
        />
      ) : (
        <>
          <View style={styles.tabs}>
            <KindTabs data={jobKinds()} active={model.kind} onPress={model.onKindPress} />
          </View>
          <Positions model={model} />
        </>
      )}
    </Page>
  ),
})

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth, borderColor: Color.line },
})
