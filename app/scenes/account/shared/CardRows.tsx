import { observer } from 'mobx-react-lite'
import { FormPhoto } from '#/components/ChoosePhoto/FormPhoto'
import { FormRow } from '#/components/FormRow/FormRow'
import { InputRow } from '#/components/FormRow/InputRow'
import { i } from '#/core/ServiceHub'
import type { CardForm } from './CardForm'

interface Props {
  model: CardForm
  hints: { name: string; position: string }
  /** Opens the choice of a company; without it the company cannot be changed. */
  onCompanyPress?: () => void
}

/** First rows of every business card: picture, name, company and job title. */
export const CardRows = observer(({ model, hints, onCompanyPress }: Props) => (
  <>
    <FormPhoto photo={model.photo} portrait={model.portrait} lines={[i('头像')]} onPress={model.onSwitchPhotoPress} />
    <InputRow
      label={i('姓名')}
      placeholder={hints.name}
      value={model.name}
      onChangeText={model.onNameChange}
      maxLength={20}
    />
    <FormRow
      label={i('我的公司')}
      value={model.companyName}
      placeholder={i('您当前就职的公司')}
      onPress={onCompanyPress}
    />
    <InputRow
      label={i('我的职务')}
      placeholder={hints.position}
      value={model.position}
      onChangeText={model.onPositionChange}
      maxLength={20}
    />
  </>
))
