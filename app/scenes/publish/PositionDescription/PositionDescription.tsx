import { FormPage } from '#/components/FormPage/FormPage'
import { FormRow } from '#/components/FormRow/FormRow'
import { InputRow } from '#/components/FormRow/InputRow'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { PositionDescriptionModel } from './PositionDescriptionModel'

export const PositionDescription = screen({
  name: 'PositionDescription',
  page: '职位描述',
  model: PositionDescriptionModel,
  draw: ({ model }) => (
    <FormPage title={i('职位描述')} done={i('确定')} onDone={model.onSavePress}>
      <FormRow label={i('工作内容')} value={model.workDescription} onPress={model.onContentPress} />
      <FormRow label={i('应聘资格')} value={model.qualification} onPress={() => model.onTextPress('qualification')} />
      <FormRow label={i('雇佣形式')} value={model.situationName} onPress={model.onPressHireType} />
      <FormRow
        label={i('工作时间')}
        value={model.worktime}
        onPress={() => model.onTextPress('worktime')}
        need="optional"
      />
      <InputRow
        need="optional"
        label={i('募集人数')}
        placeholder={i('请填写募集人数')}
        value={model.collectNum}
        onChangeText={model.setCollectNum}
        keyboardType="number-pad"
      />
      <FormRow
        label={i('面谈回数')}
        value={model.interviewTimesName}
        onPress={model.onInterviewPress}
        need="optional"
      />
      <FormRow label={i('其他')} value={model.other} onPress={() => model.onTextPress('other')} need="optional" />
    </FormPage>
  ),
})
