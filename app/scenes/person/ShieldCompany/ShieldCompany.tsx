import { StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { RemoveButton } from '../shared/RemoveButton'
import { ShieldCompanyModel } from './ShieldCompanyModel'

export const ShieldCompany = screen({
  name: 'ShieldCompany',
  model: ShieldCompanyModel,
  draw: ({ model }) => (
    <Page
      title={i('屏蔽公司')}
      foot={<Button text={i('添加屏蔽公司')} onPress={model.onAddPress} style={styles.add} />}
    >
      <Text style={styles.heading}>
        {i('屏蔽公司')} <Text style={styles.count}>{model.list.total}</Text>
      </Text>
      <PagingList
        model={model.list}
        renderItem={({ item: { id, name } }) => (
          <View style={styles.row}>
            <Text style={styles.name}>{name}</Text>
            <RemoveButton of={name} color={Color.red} onPress={() => model.onRemovePress(id)} />
          </View>
        )}
      />
    </Page>
  ),
})

const styles = StyleSheet.create({
  add: { flex: 1 },
  heading: { ...Font.font14, paddingHorizontal: 20, paddingVertical: 12, color: Color.textGray },
  count: { color: Color.red },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 6,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  name: { ...Font.font15, flex: 1, color: Color.textDark },
})
