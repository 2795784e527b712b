import { ItCaseRow } from '#/components/JobhuntListItems/ItCaseRow'
import { StatusChip } from '#/components/PublishStatus/StatusChip'
import { screen } from '#/core/screen/screen'
import { CollectedPage } from '../shared/CollectedPage'
import { CaseCollectModel } from './CaseCollectModel'

const title = 'お気に入り（案件）'

export const CaseCollect = screen({
  name: 'CaseCollect',
  page: title,
  model: CaseCollectModel,
  draw: ({ model }) => (
    <CollectedPage
      model={model}
      title={title}
      nothing="該当する案件はありません"
      draw={item => (
        <ItCaseRow
          data={item}
          publisher
          end={<StatusChip status={item.status} />}
          onPress={() => model.onCasePress(item)}
        />
      )}
    />
  ),
})
