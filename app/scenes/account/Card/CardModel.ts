import { sample } from 'es-toolkit/array/sample'
import { readyToSubmit } from '#/components/ChoosePhoto/readyToSubmit'
import { initialAvatars } from '#/core/avatars'
import { CONST, i, nav } from '#/core/ServiceHub'
import { validate } from '#/core/tool'
import { CardForm, type CardParams } from '../shared/CardForm'

export class CardModel extends CardForm {
  constructor(params: CardParams) {
    super(params)
    if (!this.isEdit) this.photo = sample(initialAvatars.unknown)
  }

  onToCompanyNamePress = () => nav.go('companyName', { cardModel: this, companyName: this.companyName })

  onBindEmailPress = async () => {
    const answer = await nav.go('modifyEmail', { email: this.email })
    if (answer) this.email = answer.email
  }

  onSavePress = () =>
    this.run(async () => {
      const isComplete = () =>
        validate([
          ...this.whoAndWhere,
          [!this.email, i('请输入邮箱')],
          [!CONST.REG.EMAIL.test(this.email), i('请输入正确的邮箱')],
        ])
      if (await readyToSubmit(this, [this.portrait], isComplete)) await this.save()
    })
}
