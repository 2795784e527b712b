import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { ContactRow } from '../shared/ContactRow'
import { BlackListModel } from './BlackListModel'

export const BlackList = screen({
  name: 'BlackList',
  page: '黑名单',
  model: BlackListModel,
  draw: ({ model }) => (
    <Page title={i('黑名单')}>
      <PagingList
        model={model.list}
        renderItem={({ item }) => <ContactRow contact={item} onRemove={() => model.onRemovePress(item.id)} />}
      />
    </Page>
  ),
})
