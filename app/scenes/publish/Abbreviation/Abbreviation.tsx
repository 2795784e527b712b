import { TextEditor } from '#/components/TextEditor/TextEditor'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { AbbreviationModel } from './AbbreviationModel'

export const Abbreviation = screen({
  name: 'Abbreviation',
  page: '公司简称',
  model: AbbreviationModel,
  draw: ({ model }) => (
    <TextEditor
      model={model}
      title={i('公司简称')}
      label={i('填写有助于展示公司简称')}
      placeholder={i('请输入公司简称')}
      lines={1}
      note={model.suggestName && `${i('推荐简称')}　${model.suggestName}`}
      onSubmitEditing={model.onSavePress}
    />
  ),
})
