import { EmployeePositionInFundraising } from '#/components/JobhuntListItems/EmployeePosition'
import { ItCaseRow } from '#/components/JobhuntListItems/ItCaseRow'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { RecruiterCard } from '#/components/RecruiterCard/RecruiterCard'
import { TabContent } from '#/components/TabContent/TabContent'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { OpeningTabs } from '../shared/OpeningTabs'
import { JobListModel } from './JobListModel'

/** Open positions of a recruiter, by kind. */
export const JobList = screen({
  name: 'JobList',
  page: '応募案件',
  model: JobListModel,
  draw: ({ model }) => {
    const { name, avatar, position = '', company = '', companyStatus } = model.bossData
    return (
      <Page title={i('応募案件')}>
        <RecruiterCard
          reversed
          avatar={avatar}
          name={name}
          words={`${position}・${company}`}
          certified={companyStatus === '1'}
        />
        <OpeningTabs kind={model.positonType} onPress={model.onSwitchPress} />
        <TabContent tab={model.positonType}>
          <PagingList
            model={model.list}
            onEndReachedThreshold={0.06}
            renderItem={({ item }) =>
              item.type === '2' ? (
                <ItCaseRow data={item} publisher={false} onPress={() => model.onToITCasePress(item.id)} />
              ) : (
                <EmployeePositionInFundraising data={item} onPress={() => model.onToJobSummaryPress(item.id)} />
              )
            }
          />
        </TabContent>
      </Page>
    )
  },
})
