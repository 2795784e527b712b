import { TextEditorModel } from '#/components/TextEditor/TextEditorModel'
import { i, toast } from '#/core/ServiceHub'
import type { PickerParams, TagTaker } from '../scenes'
import { closeWith } from '../shared/closeWith'

export class AddTagModel extends TextEditorModel {
  private readonly taker: TagTaker | undefined
  private readonly closeWith = closeWith()

  constructor({ tagModel }: PickerParams<'addTag'>) {
    super('', 'content')
    this.taker = tagModel
  }

  onSavePress = () => {
    const { taker } = this
    // Keyboards append a blank to suggested words.
    const text = this.text.trim()
    if (!text) return toast.show(i('请填写标签内容'))
    if (taker?.items.some(({ value }) => value === text)) return toast.show(i('此标签已存在'))
    this.closeWith(() => taker?.setAddTag(text))
  }
}
