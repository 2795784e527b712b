import type { ChoiceEntry } from '#/components/Picker/ChoiceEntry'
import { PickerModal } from './PickerModal'

/** Asks for one entry of a list, on a single wheel: its key, or nothing when the person gave up. */
export const askOne = async (
  title: string,
  items: readonly ChoiceEntry<string>[],
  chosen = '',
  /** As the IT side asks: words in the header, and a question before a change is thrown away. */
  inWords = false,
) => {
  const columns = () => [{ id: 'chosen', label: title, items }] as const
  const answer = await PickerModal.ask({ title, columns, chosen: { chosen }, showChinese: !inWords })
  return answer?.chosen
}
