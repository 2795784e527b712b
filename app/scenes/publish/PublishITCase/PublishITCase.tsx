import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { AddButton } from '#/components/Button/AddButton'
import { CheckBoxView } from '#/components/CheckBoxView/CheckBoxView'
import { FormRow } from '#/components/FormRow/FormRow'
import { TextsRow } from '#/components/FormRow/TextsRow'
import { NoticeStrip } from '#/components/NoticeStrip/NoticeStrip'
import { itFoot, PublishPage } from '#/components/PublishForm/PublishPage'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { settings } from '#/settings'
import { PublishITCaseModel, type PublishITCaseParams } from './PublishITCaseModel'
import { WorkPlaceRows } from './WorkPlaceRows'

type Props = { model: PublishITCaseModel }

const Skills = observer(({ model }: Props) => {
  const { categoryContent: names, onProjectSpacePress } = model
  return (
    <>
      <FormRow isGray label={i('【業務分野】')} value={names.businessField} onPress={model.onBusinessFieldPress} />
      <FormRow
        need="required"
        label={i('【開発言語】')}
        value={names.projectLang}
        onPress={() => onProjectSpacePress('lang')}
      />
      <FormRow isGray label={'【D \u3000 B】'} value={names.projectDB} onPress={() => onProjectSpacePress('db')} />
      <FormRow label={'【O \u3000 S】'} value={names.projectOS} onPress={() => onProjectSpacePress('os')} />
      <FormRow
        isGray
        label="【Framework】"
        value={names.projectFramework}
        onPress={() => onProjectSpacePress('framework')}
      />
      <FormRow label={i('【APサーバ】')} value={names.projectAP} onPress={() => onProjectSpacePress('ap')} />
    </>
  )
})

const Work = observer(({ model }: Props) => (
  <>
    <FormRow
      isGray
      label={i('【作業工程】')}
      value={model.categoryContent.workProject}
      onPress={model.onToWorkEngineeringPress}
    />
    <FormRow need="required" label={i('【作業期間】')} value={model.workPeriod} onPress={model.onShowWorkPeriodPress} />
    <FormRow
      isGray
      label={i('【開発経験】')}
      value={model.categoryContent.experience}
      onPress={model.onShowDevExperiencePress}
    />
    <WorkPlaceRows model={model} />
    <FormRow
      isGray
      need="required"
      label={i('【日 本 語】')}
      value={model.categoryContent.japanese}
      onPress={model.onJapanesePress}
    />
    <FormRow
      need="required"
      label={i('【募集人数】')}
      value={model.totalPersonNum}
      lines={2}
      onPress={model.onToCasePersonsPress}
    />
  </>
))

const Audience = observer(({ model }: Props) => {
  const { business, personal } = model.data.to
  return (
    <View style={styles.audience}>
      <CheckBoxView
        isLarge
        preText="協力会社向け公開"
        checked={business}
        disabled={!personal}
        onPress={() => model.onCheckToPress('business')}
      />
      <CheckBoxView
        isLarge
        preText="技術者個人向け公開"
        checked={personal}
        disabled={!business}
        onPress={() => model.onCheckToPress('personal')}
      />
    </View>
  )
})

const titleOf = ({ id }: PublishITCaseParams) => (id ? 'IT案件編集' : '发布IT案件')

/** The form for an IT case. */
export const PublishITCase = screen({
  name: 'PublishITCase',
  page: titleOf,
  model: PublishITCaseModel,
  draw: ({ model, params }: Props & { params: PublishITCaseParams }) => (
    <PublishPage model={model} title={i(titleOf(params))} {...itFoot('IT案件の提出は')}>
      {model.showToast && (
        <NoticeStrip onClose={model.onCloseToastPress}>
          {i('PCで ')}
          <Text style={styles.link}>{settings.recruiterHost}</Text>
          {i(' に案件を入力、簡単高速！')}
        </NoticeStrip>
      )}
      <Text style={styles.note}>{i('候補者を案件に基づいておすすめます')}</Text>
      <FormRow isTitle need="required" label={model.data.name || i('案件名')} onPress={model.onWriteCaseNamePress} />
      <TextsRow label={i('【案件詳細】')} texts={model.data.detail} onPress={model.onToCaseDetailPress} />
      <Skills model={model} />
      <Work model={model} />
      <AddButton text={i('その他')} onPress={model.onToOthersPress} style={styles.others} />
      <Audience model={model} />
    </PublishPage>
  ),
})

const styles = StyleSheet.create({
  link: { color: Color.CRegister.blue },
  note: { ...Font.font13, paddingHorizontal: 20, paddingTop: 16, paddingBottom: 4, color: Color.textGray },
  others: { margin: 20 },
  audience: { flexDirection: 'row', flexWrap: 'wrap', gap: 14, paddingHorizontal: 20 },
})
