import { HeaderAction } from '#/components/DetailFrame/DetailHeader'
import { PublishedButtons, type StateButtons } from '#/components/Publication/PublishedButtons'
import { PublishedNotices } from '#/components/Publication/PublishedNotices'
import { StatusChip } from '#/components/PublishStatus/StatusChip'
import { screen } from '#/core/screen/screen'
import { TalentPage } from '../shared/TalentPage'
import { TalentsStateModel } from './TalentsStateModel'

const edit = ['编辑人材', 'edit'] as const
const submit = ['提交审核', '4'] as const
const ownerButtons: StateButtons = {
  '0': [edit, ['关闭人材', '2']],
  '1': [edit, submit],
  '2': [edit, submit],
  '3': [edit, ['审核失败']],
  '4': [['取消审核', '1'], ['审核中']],
  '5': [edit, submit],
}

/** Page of an own engineer. */
export const TalentsState = screen({
  name: 'TalentsState',
  page: 'IT人材详情',
  model: TalentsStateModel,
  draw: ({ model }) => {
    const { published, onSharePress, onEditPress } = model
    return (
      <TalentPage
        model={model}
        actions={
          <>
            {published.isOpen && <HeaderAction icon="share" label="分享" onPress={onSharePress} />}
            <StatusChip status={published.shownStatus} />
          </>
        }
        notice={<PublishedNotices published={published} refreshWords="刷新人材注目度をアップする" />}
        buttons={<PublishedButtons published={published} buttons={ownerButtons} onEdit={onEditPress} />}
      />
    )
  },
})
