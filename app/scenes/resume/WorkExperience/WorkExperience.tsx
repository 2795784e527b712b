import { TextEditor } from '#/components/TextEditor/TextEditor'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { WorkExperienceModel } from './WorkExperienceModel'

const placeholder = `请填写工作内容

例如:
1.主要负责新员工培训
2.分析制定员工每月个人销售业绩
3.帮助员工提高客单价,整体店面管理`

export const WorkExperience = screen({
  name: 'WorkExperience',
  page: '填写工作内容',
  model: WorkExperienceModel,
  draw: ({ model }) => (
    <TextEditor
      model={model}
      title={i('填写工作内容')}
      done={i(model.opener ? '确定' : '下一步')}
      label={i('不能填写QQ、wechat、line、电话等联系方式及特殊符号')}
      placeholder={i(placeholder)}
      lines={7}
      maxLength={2000}
    />
  ),
})
