import { TextEditor } from '#/components/TextEditor/TextEditor'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { LONGEST, RenameModel } from './RenameModel'

export const Rename = screen({
  name: 'Rename',
  page: '修改名称',
  model: RenameModel,
  draw: ({ model }) => (
    <TextEditor
      model={model}
      title={i('修改名称')}
      label={i('最大长度20个字以内')}
      placeholder={i('请输入文件名')}
      lines={1}
      maxLength={LONGEST}
      onSubmitEditing={model.onSavePress}
    />
  ),
})
