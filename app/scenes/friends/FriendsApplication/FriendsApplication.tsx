import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { PersonRow, RowButton, RowState } from '../shared/PersonRow'
import { FriendsApplicationModel, MyApplicationModel } from './FriendsApplicationModel'

interface Props {
  model: FriendsApplicationModel | MyApplicationModel
  title: string
  /** Texts by status; a request without one gets a button. */
  states: { readonly [status: string]: string }
}

const Applications = ({ model, title, states }: Props) => (
  <Page title={title}>
    <PagingList
      model={model.list}
      nothing={i('暂无好友申请！')}
      renderItem={({ item }) => {
        const open = () => model.onFriendDetailPress(item.userId)
        const state = states[item.status]
        return (
          <PersonRow {...item} onPress={open}>
            {state ? <RowState text={i(state)} /> : <RowButton text={i('查看')} of={item.name} onPress={open} />}
          </PersonRow>
        )
      }}
    />
  </Page>
)

export const FriendsApplication = screen({
  name: 'FriendsApplication',
  page: '好友申请',
  model: FriendsApplicationModel,
  draw: ({ model }) => (
    <Applications model={model} title={i('好友申请')} states={{ ignore: '已拒绝', agree: '已添加' }} />
  ),
})

export const MyApplication = screen({
  name: 'MyApplication',
  page: '我的申请',
  model: MyApplicationModel,
  draw: ({ model }) => (
    <Applications model={model} title={i('我的申请')} states={{ apply: '已申请', ignore: '已拒绝', agree: '已通过' }} />
  ),
})
