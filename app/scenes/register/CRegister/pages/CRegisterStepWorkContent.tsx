import { CheckBoxView } from '#/components/CheckBoxView/CheckBoxView'
import { TextBox } from '#/components/TextEditor/TextBox'
import { hasNoExperience } from '#/core/storage/records/UserRegisterData'
import { Answers } from '../Answers'
import { CRegisterTitle } from '../widgets/CRegisterTitle'
import { CRegisterTitleSpec } from '../widgets/CRegisterTitleSpec'
import { type StepProps, wizardPage } from '../wizardPage'

const example = `简单描述这段工作的职责与业绩，也可以将附件简历中的该段工作经历复制粘贴到这里～

1.我的工作内容是xxx;
2.负责的业务有xxx；
3.取得的成果有xxx；`

class WorkContentForm extends Answers<{ workContent: string; autoGenerateResume: boolean }> {
  readonly title: string

  constructor({ userData }: StepProps) {
    const { workContent = '', autoGenerateResume = false } = userData
    super({ workContent, autoGenerateResume })
    this.title = hasNoExperience(userData) ? '请简单描述你的实习内容' : '请简单描述你的工作内容'
  }

  get valid() {
    return this.answers.workContent.trim() !== ''
  }
}

export const CRegisterStepWorkContent = wizardPage({
  form: WorkContentForm,
  endText: '完 成',
  draw: ({ form }) => (
    <>
      <CRegisterTitle type="first" content={form.title} />
      <CRegisterTitleSpec content="请勿填写QQ、wechat、line、电话等联系方式及特殊符号" />
      <TextBox
        lines={8}
        maxLength={2000}
        placeholder={example}
        value={form.answers.workContent}
        onChangeText={workContent => form.change({ workContent })}
      />
      <CheckBoxView
        checked={form.answers.autoGenerateResume}
        onPress={() => form.change({ autoGenerateResume: !form.answers.autoGenerateResume })}
        preText="授权Kivo通过我上传的"
        tipText="附件简历"
        sufText="自动生成此内容"
      />
      <CRegisterTitleSpec content="在【我的】-【在线简历】可以添加更多实习经历，79%招聘方会据此内容来了解应聘者，一定要重视哦～" />
    </>
  ),
})
