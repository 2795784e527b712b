import { TextEditorModel } from '#/components/TextEditor/TextEditorModel'
import { i, nav } from '#/core/ServiceHub'
import { validate } from '#/core/tool'

interface Names {
  shortName?: string
  /** What the full name would be in short. */
  suggestName?: string
}
export interface AbbreviationParams {
  /** Has the names itself, or a company that has them. */
  companyModel: Names & { company?: Names; setShortName(text: string): void }
}

export class AbbreviationModel extends TextEditorModel {
  readonly suggestName: string
  private readonly companyModel: AbbreviationParams['companyModel']

  constructor({ companyModel }: AbbreviationParams) {
    const { shortName, suggestName = '' } = companyModel.company ?? companyModel
    super(shortName, 'content')
    this.suggestName = suggestName
    this.companyModel = companyModel
  }

  onSavePress = () => {
    if (!validate([[!this.text, i('请输入公司简称')]])) return
    this.companyModel.setShortName(this.text)
    nav.cancel()
  }
}
