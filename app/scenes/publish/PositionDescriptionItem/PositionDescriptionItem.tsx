import { TextEditor } from '#/components/TextEditor/TextEditor'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { PositionDescriptionItemModel } from './PositionDescriptionItemModel'
import { type TextItemParams, textItem } from './textItems'

export const PositionDescriptionItem = screen({
  name: 'PositionDescriptionItem',
  page: (params: TextItemParams) => textItem(params).title,
  model: PositionDescriptionItemModel,
  draw: ({ model }) => {
    const { title, placeholder, most, warning, words } = model.item
    return (
      <TextEditor
        model={model}
        title={title}
        done={words('确定')}
        placeholder={placeholder}
        maxLength={most}
        label={warning || undefined}
        note={model.service && i('客服微信：') + model.service}
      />
    )
  },
})
