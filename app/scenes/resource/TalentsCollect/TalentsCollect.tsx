import { PartnerTalentRow } from '#/components/PartnerTalents/PartnerTalentRow'
import { StatusChip } from '#/components/PublishStatus/StatusChip'
import { screen } from '#/core/screen/screen'
import { CollectedPage } from '../shared/CollectedPage'
import { TalentsCollectModel } from './TalentsCollectModel'

const title = 'お気に入り（人材）'

export const TalentsCollect = screen({
  name: 'TalentsCollect',
  page: title,
  model: TalentsCollectModel,
  draw: ({ model }) => (
    <CollectedPage
      model={model}
      title={title}
      nothing="該当する人材はいません"
      order={['all', '0', '1', '2', '3', '4', '5']}
      draw={item => (
        <PartnerTalentRow
          talent={item}
          mark={<StatusChip status={item.status} />}
          onPress={() => model.onRowPress(item)}
        />
      )}
    />
  ),
})
