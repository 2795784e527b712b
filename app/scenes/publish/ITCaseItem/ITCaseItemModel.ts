import type { KeyboardTypeOptions } from 'react-native'
import { TextEditorModel } from '#/components/TextEditor/TextEditorModel'
import { i, nav, toast } from '#/core/ServiceHub'

export interface ITCaseItemParams {
  title: string
  content?: string
  /** Maximum length; without it there is no counter. */
  textNum?: number
  isRequired?: boolean
  /** Message for an empty text. */
  emptyMsg?: string
  /** Existing entries; an equal text is refused. */
  data?: readonly { categoryId: string; value: string }[]
  /** Id of the edited entry. */
  dataId?: string
  /** "noCustom": a plain text instead of a custom category. */
  mod?: string
  /** A qualification as free text, for which duplicates are allowed. */
  nameTitle?: string
  /** Text above the field. */
  remark?: string
  keyboard?: KeyboardTypeOptions
  multiLineInput?: boolean
  height?: number
}

export const itemTitle = ({ title, nameTitle, mod }: ITCaseItemParams) => {
  if (title === '自定義') return nameTitle ? 'その他資格(自定義)' : '業務分野(自定義)'
  return mod === 'noCustom' ? title : `${title}(自定義)`
}

const plain = (text: string) => text.toLowerCase().replace(/\s/g, '')

export class ITCaseItemModel extends TextEditorModel {
  private readonly params: ITCaseItemParams

  constructor(params: ITCaseItemParams) {
    super(params.content, 'japanese')
    this.params = params
  }

  onSavePress = () => {
    const { text } = this
    const { title, isRequired = true, emptyMsg, data = [], dataId, nameTitle } = this.params
    if (isRequired && !text.trim()) return toast.show(emptyMsg ?? `${title}を入力してください`)
    const isThere = data.some(({ categoryId, value }) => categoryId !== dataId && plain(value) === plain(text))
    if (isThere && !nameTitle) return toast.show(`「${text}」${i('は既に存在しました')}`)
    nav.ok(text.trim())
  }
}
