import { TextEditorModel } from '#/components/TextEditor/TextEditorModel'
import { i, nav } from '#/core/ServiceHub'
import { validate } from '#/core/tool'

export class PositionNameModel extends TextEditorModel {
  constructor({ positionName }: { positionName: string }) {
    super(positionName)
  }

  onSavePress = () => {
    if (validate([[!this.text, i('请填写职位名称！')]])) nav.ok({ positionName: this.text })
  }
}
