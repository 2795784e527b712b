import { useState } from 'react'
import { ScrollView } from 'react-native'
import { openSheetForResult } from '#/components/BottomSheet/SheetHost'
import { type Option, toggleOption } from '#/components/FilterFrame/FilterChoice'
import { Chips } from '#/components/FilterFrame/FilterFrame'
import { QuestionSheet } from '#/components/QuestionSheet/QuestionSheet'

interface Question {
  title: string
  options: readonly Option[]
  chosen: readonly string[]
  /** Key for "no limit". */
  any: string
}

const Asked = ({
  title,
  options,
  chosen: given,
  any,
  onAnswer,
}: Question & { onAnswer: (keys?: string[]) => void }) => {
  const [chosen, setChosen] = useState(given.length ? given : [any])
  const inOrder = () => options.flatMap(({ key }) => (chosen.includes(key) ? [key] : []))
  return (
    <QuestionSheet title={title} language="chinese" onCancel={() => onAnswer()} onConfirm={() => onAnswer(inOrder())}>
      <ScrollView contentContainerStyle={{ padding: 16 }}>
        <Chips
          options={options}
          chosen={chosen}
          columns={2}
          onPress={key => setChosen(toggleOption(chosen, key, { any, isSingle: false }))}
        />
      </ScrollView>
    </QuestionSheet>
  )
}

/** Sheet with multiple choice; resolves with undefined if cancelled. */
export const askSeveral = (question: Question) =>
  openSheetForResult<string[]>(answer => <Asked {...question} onAnswer={answer} />)
