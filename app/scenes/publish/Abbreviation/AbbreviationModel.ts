import { TextEditorModel } from '#/components/TextEditor/TextEditorModel'
import { i, nav } from '#/core/ServiceHub'
import { validate } from '#/core/tool'

interface Names {
  shortName?: string
  /** Suggested short name. */
  suggestName?: string
}
export interface AbbreviationParams {
  /** Contains the names itself, or a company with them. */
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
