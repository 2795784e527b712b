import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { ContactRow } from '../shared/ContactRow'
import { MarkListModel } from './MarkListModel'

export const MarkList = screen({
  name: 'MarkList',
  page: '关注的联系人',
  model: MarkListModel,
  draw: ({ model }) => (
    <Page title={i('关注的联系人')}>
      <PagingList
        model={model.list}
        renderItem={({ item }) => (
          <ContactRow
            contact={item}
            onPress={() => model.onToPersonPress(item)}
            onRemove={() => model.onRemovePress(item.id)}
          />
        )}
      />
    </Page>
  ),
})
