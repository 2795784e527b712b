import type { ChoiceEntry } from '#/components/Picker/ChoiceEntry'
import { PickerModal } from './PickerModal'

/** Asks for one option on a single wheel; resolves with its key, undefined if cancelled. */
export const askOne = async (
  title: string,
  items: readonly ChoiceEntry<string>[],
  chosen = '',
  /** Style of the IT side: text buttons, and a question before changes are discarded. */
  inWords = false,
) => {
  const columns = () => [{ id: 'chosen', label: title, items }] as const
  const answer = await PickerModal.ask({ title, columns, chosen: { chosen }, showChinese: !inWords })
  return answer?.chosen
}
