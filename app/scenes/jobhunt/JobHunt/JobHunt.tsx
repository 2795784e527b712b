import { View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { KindTabs } from '#/components/KindTabs/KindTabs'
import { KivoHeader } from '#/components/KivoHeader/KivoHeader'
import { Press } from '#/components/Press/Press'
import { ReviewResumeErrorV2 } from '#/components/ReviewResumeError/ReviewResumeError'
import { TabContent } from '#/components/TabContent/TabContent'
import { i, nav } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { appModel } from '#/core/store/AppModel'
import { Color } from '#/core/theme'
import { JobHuntArbeit } from '../JobHuntArbeit/JobHuntArbeit'
import { JobHuntCompany } from '../JobHuntCompany/JobHuntCompany'
import { JobHuntEmployee } from '../JobHuntEmployee/JobHuntEmployee'
import { JobHuntITCase } from '../JobHuntITCase/JobHuntITCase'
import { RecommendPositionModal } from '../RecommendPositionModal/RecommendPositionModal'
import { FloatingPicture } from './FloatingPicture'
import { JobHuntModel } from './JobHuntModel'
import { styles } from './JobHuntStyles'

const lists = {
  employee: { label: '社員', List: JobHuntEmployee },
  arbeit: { label: '時給', List: JobHuntArbeit },
  itcase: { label: 'IT案件', List: JobHuntITCase },
  company: { label: '会社', List: JobHuntCompany },
}
const tabs = () =>
  (['employee', 'arbeit', 'itcase', 'company'] as const).map(key => ({ key, value: i(lists[key].label) }))

/** True if the notice of a failed resume review is shown, which the server can disable. */
const isToMend = () => {
  const { isResumeRefused, user } = appModel
  return isResumeRefused && user.reviewResult === false && user.reviewShowPage?.jobhunt !== false
}

export const JobHunt = screen({
  name: 'JobHunt',
  page: '求职',
  noted: 'jobhunt',
  model: JobHuntModel,
  draw: ({ model }) => {
    const { kind, activity } = model
    const { List } = lists[kind]
    return (
      <View style={styles.page}>
        <KivoHeader style={styles.header}>
          <KindTabs isInHeader data={tabs()} active={kind} onPress={model.onKindPress} />
          <View style={styles.search}>
            {kind !== 'company' && (
              <Press accessibilityLabel={i('搜索')} onPress={model.onSearchResumePress} style={styles.magnifier}>
                <Icon name="search" size={22} color={Color.white} />
              </Press>
            )}
          </View>
        </KivoHeader>
        {isToMend() && <ReviewResumeErrorV2 onPress={() => nav.go('resume')} />}
        <TabContent tab={kind}>
          <List model={model} />
        </TabContent>
        {!!activity.url && !!activity.image && (
          <FloatingPicture image={activity.image} label={activity.appTitle} onPress={model.onPress} />
        )}
        <RecommendPositionModal />
      </View>
    )
  },
})
