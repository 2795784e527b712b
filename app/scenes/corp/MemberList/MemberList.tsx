import { StyleSheet, Text, View } from 'react-native'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { MemberListModel } from './MemberListModel'

export const MemberList = screen({
  name: 'MemberList',
  page: '成员管理',
  model: MemberListModel,
  draw: ({ model }) => (
    <Page title={i('成员管理')}>
      <PagingList
        model={model.list}
        onEndReachedThreshold={0.06}
        renderItem={({ item: { id, name = '', avatar, position } }) => (
          <View style={styles.row}>
            <Portrait id={avatar} size={50} />
            <Text numberOfLines={2} style={styles.name}>
              {[name, position].filter(Boolean).join('·')}
            </Text>
            <Press
              accessibilityLabel={`${i('已加入')} ${name}`}
              hitSlop={8}
              onPress={() => model.onChangeStatusPress(id)}
              style={styles.button}
            >
              <Text style={styles.text}>{i('已加入')}</Text>
            </Press>
          </View>
        )}
      />
    </Page>
  ),
})

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 20,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  name: { ...Font.font15, flex: 1, color: Color.textDark },
  button: { paddingHorizontal: 14, paddingVertical: 5, borderWidth: 1, borderRadius: 4, borderColor: Color.textGray },
  text: { ...Font.font13, color: Color.textGray },
})
