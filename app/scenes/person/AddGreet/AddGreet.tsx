import { TextEditor } from '#/components/TextEditor/TextEditor'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { AddGreetModel } from './AddGreetModel'

export const AddGreet = screen({
  name: 'AddGreet',
  page: '添加打招呼语',
  model: AddGreetModel,
  draw: ({ model }) => (
    <TextEditor
      model={model}
      title={i('添加打招呼语')}
      label={i('不能填写QQ、wechat、line、电话等联系方式及特殊符号')}
      placeholder={i('请输入打招呼语')}
      maxLength={120}
    />
  ),
})
