import { StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { Press } from '#/components/Press/Press'
import { clockText, dayText, deviceCalendar } from '#/core/helper/time'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import type { AttachResumeEntry } from '#contract'
import { AnnexResumeModel } from './AnnexResumeModel'

const looks: { [type: string]: { name: IconName; color: string } | undefined } = {
  pdf: { name: 'filePdf', color: Color.red },
  doc: { name: 'file', color: Color.blue },
  docx: { name: 'file', color: Color.blue },
  xls: { name: 'fileSheet', color: Color.primary },
  xlsx: { name: 'fileSheet', color: Color.primary },
}

const moment = (at: string) => {
  const time = new Date(at)
  return `${dayText(deviceCalendar(time))} ${clockText(time)}`
}

const Entry = ({ entry, model }: { entry: AttachResumeEntry; model: AnnexResumeModel }) => {
  const look = looks[entry.type]
  return (
    <View style={styles.row}>
      <Press onPress={() => model.onFilePress(entry)} style={styles.file}>
        {look && <Icon {...look} size={34} />}
        <View style={styles.words}>
          <Text numberOfLines={1} style={styles.name}>
            {entry.name}
          </Text>
          <Text style={styles.facts}>
            {entry.size}KB {moment(entry.at)} {i('上传')}
          </Text>
        </View>
      </Press>
      <Press
        accessibilityLabel={`${i('设置')} ${entry.name}`}
        onPress={() => model.onAttachPress(entry)}
        style={styles.more}
      >
        <Icon name="more" size={22} color={Color.textGray} />
      </Press>
    </View>
  )
}

export const AnnexResume = screen({
  name: 'AnnexResume',
  page: '附件简历',
  model: AnnexResumeModel,
  draw: ({ model }) => (
    <Page
      title={i('附件简历')}
      foot={
        <Button
          text={i('上传新附件')}
          disabled={!model.canUpload}
          onPress={model.onUploadPress}
          style={styles.upload}
        />
      }
    >
      <PagingList model={model.list} renderItem={({ item }) => <Entry entry={item} model={model} />} />
    </Page>
  ),
})

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  file: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 20, paddingVertical: 14 },
  words: { flex: 1, gap: 2 },
  name: { ...Font.font16, color: Color.textDark },
  facts: { ...Font.font12, color: Color.textGray },
  more: { width: 56, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  upload: { flex: 1 },
})
