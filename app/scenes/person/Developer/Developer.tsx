import { ScrollView, StyleSheet, Text } from 'react-native'
import { Page } from '#/components/Page/Page'
import { Press } from '#/components/Press/Press'
import { router } from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'

const shortcuts: readonly [title: string, scene: SceneKey, params?: object][] = [
  ['登陆', 'signIn'],
  ['注册', 'signUp'],
  // An unassigned phone number.
  ['验证码', 'sms', { mod: 'signin', phone: '09000000000' }],
  ['创建名片', 'card'],
  ['填写名片基本信息', 'basicInformation'],
  ['C端首页', 'personJobHunt'],
  ['创建名片-公司一览', 'companyName'],
  ['B端发布临时工', 'publishArbeit'],
  ['B端发布职位', 'publishDetail'],
  ['B端新建公司', 'createCompany'],
  ['C端工作经历', 'job'],
  ['B端首页', 'corpRecruit'],
  ['简历中心-附件简历', 'annexResume'],
  ['C端职位详细', 'jobSummary'],
  ['标签', 'tag'],
]

/** Test page for screens without params. Only opened by a key from the server. */
export const Developer = screen({
  name: 'Developer',
  page: 'Developer',
  model: class {},
  draw: () => (
    <Page title="开发者选项">
      <ScrollView>
        {shortcuts.map(([title, scene, params = {}]) => (
          <Press key={title} onPress={() => router.openLoosely(scene, params)} style={styles.entry}>
            <Text style={styles.title}>{title}</Text>
          </Press>
        ))}
      </ScrollView>
    </Page>
  ),
})

const styles = StyleSheet.create({
  entry: {
    minHeight: 50,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  title: { ...Font.font15, color: Color.textDark },
})
