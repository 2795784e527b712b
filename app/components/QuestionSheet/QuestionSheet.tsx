import { type ReactNode, useState } from 'react'
import { BottomSheet } from '#/components/BottomSheet/BottomSheet'
import { Discard } from './Discard'
import { SheetHeader } from './SheetHeader'

interface Props {
  title: string
  /** The IT side has words in the header, the Chinese side icons. */
  language: 'japanese' | 'chinese'
  /** There is a change that nobody throws away without being asked. */
  isChanged?: boolean
  onCancel: () => void
  onConfirm: () => void
  children: ReactNode
}

/** A sheet that asks for something. `openSheetForResult` shows it. */
export const QuestionSheet = ({ title, language, isChanged = false, onCancel, onConfirm, children }: Props) => {
  const [isAsking, setAsking] = useState(false)
  // Whoever only wants the keyboard away taps beside the sheet, too.
  const cancel = () => (isChanged ? setAsking(!isAsking) : onCancel())
  return (
    <BottomSheet
      label={title}
      onLeave={cancel}
      instead={isAsking && <Discard language={language} onKeep={() => setAsking(false)} onDiscard={onCancel} />}
    >
      <SheetHeader title={title} words={language === 'japanese'} onCancel={cancel} onConfirm={onConfirm} />
      {children}
    </BottomSheet>
  )
}
