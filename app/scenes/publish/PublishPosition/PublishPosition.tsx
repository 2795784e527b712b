import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { FormRow } from '#/components/FormRow/FormRow'
import { PublishPage } from '#/components/PublishForm/PublishPage'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import {
  PublishArbeitModel,
  PublishDetailModel,
  type PublishParams,
  type PublishPositionModel,
} from './PublishPositionModel'

const Rows = observer(({ model }: { model: PublishPositionModel }) => {
  const { data, kind } = model
  const also = {
    label: kind.also.label,
    value: kind.also.list.text(data[kind.also.field]),
    onPress: model.onAlsoPress,
  }
  const language = { label: i('语言要求'), value: model.languageValue, onPress: model.onLanguagePress }
  const rows = [
    { label: i('职位类型'), value: model.positionName, onPress: model.onToPositionPress },
    { label: i('职位描述'), value: model.allDescription, onPress: model.onDescriptionPress },
    { label: i('工作地点'), value: data.address.address + data.address.number, onPress: model.onWorkPlacePress },
    { label: i('附近车站'), value: model.stationName, onPress: model.onStationPress },
    ...(kind.type === '0' ? [also, language] : [language, also]),
    { label: i('薪资范围'), value: model.salaryValue, onPress: model.onSalaryPress },
    { label: i('技能要求'), value: model.tagText('skill'), onPress: () => model.onChooseTagsPress('skill') },
    {
      label: i('休日休假'),
      value: model.tagText('holiday'),
      need: 'optional' as const,
      onPress: () => model.onChooseTagsPress('holiday'),
    },
    {
      label: i('福利厚生'),
      value: model.tagText('welfare'),
      need: 'optional' as const,
      onPress: () => model.onChooseTagsPress('welfare'),
    },
  ]
  return rows.map((row, index) => <FormRow key={row.label} isGray={index % 2 === 1} {...row} />)
})

const draw = ({ model, params: { id } }: { model: PublishPositionModel; params: PublishParams }) => {
  const { word } = model.kind
  const { name } = model.data
  return (
    <PublishPage
      model={model}
      save={i('保存')}
      submit={i('提交审核')}
      terms={{
        text: [i('发布职位即表示同意遵守'), i('《Kivo职位信息发布规则》'), i('，如违反规则将可能导致您的账号被锁定。')],
        page: 'license_cn',
      }}
    >
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          {i(`${id ? '编辑' : '发布'}${word}职位`)}
        </Text>
        <Text style={styles.note}>{i(`我们将根据您发布的${word}职位为您推荐合适的候选人`)}</Text>
      </View>
      <FormRow label={name || i('职位名称')} isTitle onPress={model.onToPositionNamePress} />
      <Rows model={model} />
    </PublishPage>
  )
}

const page =
  ({ add, edit }: { add: string; edit: string }) =>
  ({ id }: PublishParams) =>
    id ? edit : add

export const PublishDetail = screen({
  name: 'PublishDetail',
  page: page({ add: '发布职位', edit: '编辑职位' }),
  model: PublishDetailModel,
  draw,
})
export const PublishArbeit = screen({
  name: 'PublishArbeit',
  page: page({ add: '发布时给', edit: '编辑时给职位' }),
  model: PublishArbeitModel,
  draw,
})

const styles = StyleSheet.create({
  head: { paddingHorizontal: 20, paddingTop: 16, paddingBottom: 12, gap: 4 },
  title: { ...Font.font24, ...Font.fontBold, color: Color.textDark },
  note: { ...Font.font13, color: Color.textGray },
})
