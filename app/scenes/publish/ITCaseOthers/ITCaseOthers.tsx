import { FormPage } from '#/components/FormPage/FormPage'
import { FormRow } from '#/components/FormRow/FormRow'
import { TextsRow } from '#/components/FormRow/TextsRow'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { ITCaseOthersModel } from './ITCaseOthersModel'

/** Optional fields of an IT case. */
export const ITCaseOthers = screen({
  name: 'ITCaseOthers',
  page: 'その他',
  model: ITCaseOthersModel,
  draw: ({ model }) => {
    const { data, names, onRemoveValue } = model
    const rows = [
      {
        label: '面談回数',
        value: names.interviewTimes,
        onPress: () => model.onSelectSingle('interviewTimes'),
        onClear: () => onRemoveValue('interviewTimes'),
      },
      {
        label: '時 間 幅',
        value: model.timeWidth,
        onPress: model.showTimeWidthSelect,
        onClear: () => onRemoveValue('timeWidth'),
      },
      {
        label: '雇用形態',
        value: names.hireType,
        onPress: model.showHireTypeSelect,
        onClear: () => onRemoveValue('hireType', 'hireTypeV2'),
      },
      {
        label: '外 国 籍',
        value: names.nationality,
        onPress: () => model.onSelectSingle('nationality'),
        onClear: () => onRemoveValue('nationality'),
      },
      {
        label: '単 \u3000 価',
        value: model.price,
        onPress: model.onSelectPrice,
        onClear: () => onRemoveValue('salary', 'discussion'),
      },
      {
        label: '英 \u3000 語',
        value: names.english,
        onPress: model.onSelectEnglish,
        onClear: model.onRemoveEnglish,
      },
      {
        label: '管理番号',
        value: data.managerAccount,
        onPress: model.onWriteManagerAccountPress,
        onClear: () => onRemoveValue('managerAccount'),
      },
    ]
    return (
      <FormPage title={i('その他')} done={i('確定')} onDone={model.onSavePress}>
        {rows.map(row => (
          <FormRow key={row.label} {...row} label={`【${row.label}】`} />
        ))}
        <TextsRow label={'【備 \u3000 考】'} texts={data.remark} onPress={model.onWriteRemarkPress} />
      </FormPage>
    )
  },
})
