import { FormPhoto } from '#/components/ChoosePhoto/FormPhoto'
import { FormPage } from '#/components/FormPage/FormPage'
import { i, j } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { BasicRows } from '../shared/BasicRows'
import { ItBasicInformationModel } from './ItBasicInformationModel'

export const ItBasicInformation = screen({
  name: 'ItBasicInformation',
  page: 'プロファイル',
  model: ItBasicInformationModel,
  draw: ({ model }) => (
    <FormPage title={i('プロファイル')} done={model.isEdit ? j('确定') : i('次へ')} onDone={model.onNextPress}>
      <FormPhoto
        photo={model.photo}
        portrait={model.portrait}
        lines={[i('自分の写真をアップロードしたら、'), i('面接のチャンスがもっと貰いやすいよ！')]}
        onPress={model.onSwitchPhotoPress}
      />
      <BasicRows model={model} />
    </FormPage>
  ),
})
