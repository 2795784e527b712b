import { FormPage } from '#/components/FormPage/FormPage'
import { FormRow } from '#/components/FormRow/FormRow'
import { TextsRow } from '#/components/FormRow/TextsRow'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { ItResumeDetailModel } from './ItResumeDetailModel'

/** Form for an engineer's short profile. */
export const ItResumeDetail = screen({
  name: 'ItResumeDetail',
  page: '概要履歴',
  model: ItResumeDetailModel,
  draw: ({ model }) => {
    const { categoryContent: names, onCategoryPress } = model
    return (
      <FormPage title={i('概要履歴')} done={i('確定')} onDone={model.onSavePress}>
        <FormRow need="required" label={i('IT開始年月')} value={model.itStartTime} onPress={model.onItStartPress} />
        <FormRow
          need="required"
          label={i('工程経験')}
          value={names.workProject}
          onPress={() => onCategoryPress('workProject')}
        />
        <FormRow
          need="required"
          label={i('稼働予定年月')}
          value={model.workStartTime}
          onPress={model.onWorkStartPress}
        />
        <FormRow
          need="required"
          label={i('開発言語(得意)')}
          value={names.projectLang}
          onPress={() => onCategoryPress('projectLang')}
        />
        <FormRow
          need="required"
          label={i('日本語')}
          value={names.japanese}
          onPress={() => onCategoryPress('japanese')}
        />
        <FormRow need="required" label={i('英語')} value={names.english} onPress={() => onCategoryPress('english')} />
        <TextsRow label={i('個人PR')} texts={model.history.personPr} onPress={model.onPersonPrPress} />
      </FormPage>
    )
  },
})
