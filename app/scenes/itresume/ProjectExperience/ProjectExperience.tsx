import { StyleSheet, Text } from 'react-native'
import { Button } from '#/components/Button/Button'
import { FormPage } from '#/components/FormPage/FormPage'
import { FormRow } from '#/components/FormRow/FormRow'
import { InputRow } from '#/components/FormRow/InputRow'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { ProjectExperienceModel } from './ProjectExperienceModel'

/** Form for a project of an engineer. */
export const ProjectExperience = screen({
  name: 'ProjectExperience',
  page: 'PJ経験',
  model: ProjectExperienceModel,
  draw: ({ model }) => {
    const { categoryContent: names, onCategoryPress, project } = model
    return (
      <FormPage
        title={i('PJ経験')}
        done={i('確定')}
        onDone={model.onSavePress}
        foot={model.mayRemove && <Button light text={i('削除')} onPress={model.onRemovePress} style={styles.remove} />}
      >
        <InputRow
          need="required"
          label={i('案件名')}
          placeholder={i('案件名を入力してください')}
          value={model.caseName}
          onChangeText={model.onCaseChangeText}
          maxLength={50}
        />
        <FormRow need="required" label={i('案件詳細')} onPress={model.onCaseDetailPress} />
        {project.caseDetail ? (
          <Press onPress={model.onCaseDetailPress} style={styles.detail}>
            <Text style={styles.text}>{project.caseDetail}</Text>
          </Press>
        ) : null}
        <FormRow need="required" label={i('案件期間')} value={model.casePeriod} onPress={model.onShowPickerPress} />
        <FormRow need="required" label={i('役割分担')} value={names.role} onPress={() => onCategoryPress('role')} />
        <FormRow label={i('業務分野')} value={names.businessField} onPress={() => onCategoryPress('businessField')} />
        <FormRow
          label={i('開発環境')}
          value={names.developEnvironment}
          onPress={() => onCategoryPress('developEnvironment')}
        />
        <FormRow
          need="required"
          label={i('作業工程')}
          value={names.workProject}
          onPress={() => onCategoryPress('workProject')}
        />
      </FormPage>
    )
  },
})

const styles = StyleSheet.create({
  detail: {
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  text: { ...Font.font14, color: Color.textDark },
  remove: { flex: 1 },
})
