import { ScrollView, StyleSheet } from 'react-native'
import { HeaderText } from '#/components/KivoHeader/HeaderText'
import { Page } from '#/components/Page/Page'
import { TagGridList, TagSelected, TagTitle } from '#/components/TagComponents'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { ITCaseOthersHireTypeModel, PositionDescriptionHireTypeModel } from './HireTypesModel'

const draw =
  (title: string) =>
  ({ model }: { model: PositionDescriptionHireTypeModel | ITCaseOthersHireTypeModel }) => (
    <Page title={i(title)} right={<HeaderText text={i('确定')} onPress={model.onSavePress} />}>
      <ScrollView contentContainerStyle={styles.body}>
        <TagTitle selectedLength={model.selectData.length} dataLength={model.data.length} />
        <TagSelected data={model.selected} onRemoveSelected={model.onRemoveSelected} />
        <TagGridList
          columns={2}
          data={model.data}
          selectedData={model.selected}
          onChangeSelected={model.onPressHireTypeItem}
        />
      </ScrollView>
    </Page>
  )

export const PositionDescriptionHireType = screen({
  name: 'PositionDescriptionHireType',
  page: '雇佣形式',
  model: PositionDescriptionHireTypeModel,
  draw: draw('雇佣形式'),
})

export const ITCaseOthersHireType = screen({
  name: 'ITCaseOthersHireType',
  page: '雇用形態',
  model: ITCaseOthersHireTypeModel,
  draw: draw('雇用形態'),
})

const styles = StyleSheet.create({ body: { padding: 20, gap: 10 } })
