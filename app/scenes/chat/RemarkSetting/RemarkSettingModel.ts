import { TextEditorModel } from '#/components/TextEditor/TextEditorModel'
import { nav } from '#/core/ServiceHub'

export interface RemarkSettingParams {
  remark: string
  save: (remark: string) => void
}

export class RemarkSettingModel extends TextEditorModel {
  private readonly save: RemarkSettingParams['save']

  constructor({ remark, save }: RemarkSettingParams) {
    super(remark, 'none')
    this.save = save
  }

  onSavePress = () => {
    this.save(this.text)
    nav.cancel()
  }
}
