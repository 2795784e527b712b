import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { ReceiveAttachModel } from './ReceiveAttachModel'

export const ReceiveAttach = screen({
  name: 'ReceiveAttach',
  page: '收到简历',
  model: ReceiveAttachModel,
  draw: ({ model }) => (
    <Page title={i('收到简历')}>
      <PagingList
        model={model.list}
        onEndReachedThreshold={0.06}
        renderItem={({ item: { postUser, name, avatar, sex, file, postDate } }) => (
          <View style={styles.row}>
            <Press accessibilityLabel={name} onPress={() => model.goPersonInfo(postUser, name)}>
              <Portrait id={avatar} sex={sex} size={50} />
            </Press>
            <Press disabled={!file} onPress={() => file && model.onFilePress(file)} style={styles.words}>
              <View style={styles.line}>
                <Text aria-hidden numberOfLines={1} style={styles.name}>
                  {name}
                </Text>
                <Text style={styles.text}>{postDate}</Text>
              </View>
              <View style={styles.line}>
                <Icon name="attachment" size={14} color={Color.primary} />
                <Text numberOfLines={1} style={[styles.text, styles.file]}>
                  【{file?.name}】
                </Text>
                <Text style={styles.text}>{Math.round(file?.size ?? 0)}KB</Text>
              </View>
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
    gap: 12,
    paddingHorizontal: 20,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  words: { flex: 1, gap: 4, paddingVertical: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...Font.font16, flex: 1, color: Color.textDark },
  text: { ...Font.font13, color: Color.textGray },
  file: { flex: 1 },
})
