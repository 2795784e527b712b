import { TextEditor } from '#/components/TextEditor/TextEditor'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { PositionNameModel } from './PositionNameModel'

export const PositionName = screen({
  name: 'PositionName',
  page: '职位名称',
  model: PositionNameModel,
  draw: ({ model }) => (
    <TextEditor
      model={model}
      title={i('职位名称')}
      label={i('不能填写QQ、wechat、line、电话等联系方式及特殊符号')}
      placeholder={i('请填写职位名称')}
      lines={1}
      maxLength={30}
      onSubmitEditing={model.onSavePress}
    />
  ),
})
