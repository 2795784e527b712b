import { EditedText } from '#/components/TextEditor/EditedText'
import { i, nav } from '#/core/ServiceHub'
import { passes } from '#/core/tool'

export interface RenameParams {
  attachName: string
  save: (name: string) => void
}

export const LONGEST = 20

export class RenameModel extends EditedText {
  private readonly save: RenameParams['save']

  constructor({ attachName, save }: RenameParams) {
    super(attachName, 'none')
    this.save = save
  }

  onSavePress = () => {
    const isName = passes([
      [!this.text.trim(), i('请输入文件名')],
      [this.text.length > LONGEST, i('输入的文字数目不要超过20')],
    ])
    if (!isName) return
    this.save(this.text)
    nav.cancel()
  }
}
