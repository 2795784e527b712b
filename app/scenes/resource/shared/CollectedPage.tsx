import { observer } from 'mobx-react-lite'
import type { ComponentProps, ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { StatusDropDown } from '#/components/PublishStatus/StatusDropDown'
import { SortFilterBar } from '#/components/SortFilterBar/SortFilterBar'
import { SwipeRow } from '#/components/SwipeRow/SwipeRow'
import { i } from '#/core/ServiceHub'
import type { ListModel } from '#/core/screen/ListModel'
import { Color } from '#/core/theme'
import type { Collected } from './Collected'

type Row<Model extends Collected> = Parameters<Model['onRemovePress']>[0]

interface Props<Item> extends Pick<ComponentProps<typeof StatusDropDown>, 'order'> {
  model: Collected & { list: ListModel<Item> }
  title: string
  /** Text of the empty list. */
  nothing: string
  draw: (row: Item) => ReactElement
}

/** List of favourites with remove actions. */
export const CollectedPage = observer(
  <Item extends Row<Collected>>({ model, title, nothing, draw, order }: Props<Item>) => (
    <Page title={i(title)}>
      <SortFilterBar
        orders={[]}
        onOrder={() => {}}
        ways={[
          {
            text: i('検索'),
            isOn: model.filter.isLimited,
            disabled: !model.count,
            onPress: model.filter.onFilterConditionPress,
          },
        ]}
      />
      <View style={styles.body}>
        <PagingList
          model={model.list}
          nothing={i(nothing)}
          onEndReachedThreshold={0.1}
          renderItem={({ item }) => (
            <SwipeRow
              of={item.id}
              actions={[{ id: 'remove', title: i('取消'), backgroundColor: Color.red }]}
              onPress={() => model.onRemovePress(item)}
            >
              {draw(item)}
            </SwipeRow>
          )}
        />
        <StatusDropDown filter={model.filter} side="right" order={order} />
      </View>
    </Page>
  ),
)

const styles = StyleSheet.create({ body: { flex: 1 } })
