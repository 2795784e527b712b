import { ScrollView, StyleSheet, Text } from 'react-native'
import { MenuRows } from '#/components/MenuRows/MenuRows'
import { Page } from '#/components/Page/Page'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import {
  ItCaseShareSettingModel,
  ItTalentShareSettingModel,
  type PictureSettings,
  ShareSettingModel,
} from './ShareSettingModel'

const settings = (name: string, title: string, model: new () => PictureSettings) =>
  screen({
    name,
    model,
    draw: ({ model: { rows } }) => (
      <Page title={i(title)}>
        <ScrollView>
          <Text style={styles.note}>{i('提示：可自定义分享海报展示内容，关闭后，海报将不再展示所对应的信息。')}</Text>
          <MenuRows blocks={[rows]} />
        </ScrollView>
      </Page>
    ),
  })

export const ShareSetting = settings('ShareSetting', 'IT案件分享设置', ShareSettingModel)
export const ItCaseShareSetting = settings('ItCaseShareSetting', 'IT案件分享设置', ItCaseShareSettingModel)
export const ItTalentShareSetting = settings('ItTalentShareSetting', 'IT人才分享设置', ItTalentShareSettingModel)

const styles = StyleSheet.create({
  note: { ...Font.font13, paddingHorizontal: 20, paddingVertical: 12, color: Color.textGray },
})
