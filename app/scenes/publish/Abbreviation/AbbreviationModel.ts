import { EditedText } from '#/components/TextEditor/EditedText'
import { i, nav } from '#/core/ServiceHub'
import { passes } from '#/core/tool'

interface Names {
  shortName?: string
  /** What the full name would be in short. */
  suggestName?: string
}
export interface AbbreviationParams {
  /** Has the names itself, or a company that has them. */
  companyModel: Names & { company?: Names; setShortName(text: string): void }
}

export class AbbreviationModel extends EditedText {
  readonly suggestName: string
  private readonly companyModel: AbbreviationParams['companyModel']

  constructor({ companyModel }: AbbreviationParams) {
    const { shortName, suggestName = '' } = companyModel.company ?? companyModel
    super(shortName, 'content')
    this.suggestName = suggestName
    this.companyModel = companyModel
  }

  onSavePress = () => {
    if (!passes([[!this.text, i('请输入公司简称')]])) return
    this.companyModel.setShortName(this.text)
    nav.cancel()
  }
}
