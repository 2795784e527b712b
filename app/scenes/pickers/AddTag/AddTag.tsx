import { TextEditor } from '#/components/TextEditor/TextEditor'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { MAX_TAG_LENGTH } from '#/data/limits'
import { AddTagModel } from './AddTagModel'

export const AddTag = screen({
  name: 'AddTag',
  page: '填写标签内容',
  model: AddTagModel,
  draw: ({ model }) => (
    <TextEditor
      model={model}
      title={i('填写标签内容')}
      label={i('不能填写QQ、wechat、line、电话等联系方式及特殊符号')}
      placeholder={i('请输入标签')}
      lines={1}
      maxLength={MAX_TAG_LENGTH}
    />
  ),
})
