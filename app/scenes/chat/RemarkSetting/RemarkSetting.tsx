import { TextEditor } from '#/components/TextEditor/TextEditor'
import { j } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { RemarkSettingModel } from './RemarkSettingModel'

export const RemarkSetting = screen({
  name: 'RemarkSetting',
  page: () => j('设置备注'),
  model: RemarkSettingModel,
  draw: ({ model }) => (
    <TextEditor
      model={model}
      title={j('设置备注')}
      done={j('确定')}
      label={`${j('备注名')}: `}
      placeholder={j('添加备注名')}
      note={j('注：备注名仅自己可看')}
    />
  ),
})
