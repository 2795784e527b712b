import { ScrollView, StyleSheet, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { MenuRows } from '#/components/MenuRows/MenuRows'
import { Page } from '#/components/Page/Page'
import { i, nav } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import { signOut } from '#/core/tool'
import { aboutRows } from './aboutRows'
import { PersonSettingModel } from './PersonSettingModel'

export const PersonSetting = screen({
  name: 'PersonSetting',
  model: PersonSettingModel,
  draw: ({ model }) => (
    <Page title={i('设置')}>
      <ScrollView style={styles.body}>
        <MenuRows
          blocks={[
            [
              { text: i('账号与绑定'), onPress: () => nav.go('accountBind') },
              { text: i('通知与提醒'), onPress: () => nav.go('notice') },
              { text: i('IT案件分享设置'), onPress: () => nav.go('shareSetting') },
              { text: i('隐私设置'), onPress: () => nav.go('privateSetting') },
            ],
            aboutRows(model, {
              text: i('帮助与反馈'),
              onPress: () => nav.go('positionDescriptionItem', { positionDescriptionModel: model, mod: 'help' }),
            }),
            [{ text: i('打招呼语'), onPress: () => nav.go('settingGreet', { mod: 'jobhunt' }) }],
          ]}
        />
        <View style={styles.end}>
          <Button light text={i('退出登录')} onPress={() => signOut()} style={styles.out} />
        </View>
      </ScrollView>
    </Page>
  ),
})

const styles = StyleSheet.create({
  body: { flex: 1, backgroundColor: Color.lineDark },
  end: { padding: 20 },
  out: { backgroundColor: Color.white },
})
