import { ScrollView, StyleSheet } from 'react-native'
import { Button } from '#/components/Button/Button'
import { MenuRows } from '#/components/MenuRows/MenuRows'
import { Page } from '#/components/Page/Page'
import { i, nav } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import { signOut } from '#/core/tool'
import { aboutRows } from './aboutRows'
import { PersonSettingModel } from './PersonSettingModel'

/** Settings for recruiters. */
export const CorpSetting = screen({
  name: 'CorpSetting',
  page: '设置',
  model: PersonSettingModel,
  draw: ({ model }) => (
    <Page
      title={i('设置')}
      foot={<Button light text={i('退出登录')} onPress={() => signOut('recruit')} style={styles.out} />}
    >
      <ScrollView style={styles.body}>
        <MenuRows
          blocks={[
            [
              { text: i('账号与绑定'), onPress: () => nav.go('accountBind') },
              { text: i('通知与提醒'), onPress: () => nav.go('notice') },
              { text: i('隐私设置'), onPress: () => nav.go('privateSetting') },
              { text: i('IT人才分享设置'), onPress: () => nav.go('corpItTalentShareSetting') },
              { text: i('IT案件分享设置'), onPress: () => nav.go('corpItCaseShareSetting') },
            ],
            aboutRows(model),
            [{ text: i('打招呼语'), onPress: () => nav.go('settingGreet', { mod: 'recruit' }) }],
            [{ text: i('黑名单'), onPress: () => nav.go('blackList') }],
          ]}
        />
      </ScrollView>
    </Page>
  ),
})

const styles = StyleSheet.create({
  body: { flex: 1, backgroundColor: Color.lineDark },
  out: { flex: 1 },
})
