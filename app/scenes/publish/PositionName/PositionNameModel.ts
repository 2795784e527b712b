import { EditedText } from '#/components/TextEditor/EditedText'
import { i, nav } from '#/core/ServiceHub'
import { passes } from '#/core/tool'

export class PositionNameModel extends EditedText {
  constructor({ positionName }: { positionName: string }) {
    super(positionName)
  }

  onSavePress = () => {
    if (passes([[!this.text, i('请填写职位名称！')]])) nav.ok({ positionName: this.text })
  }
}
