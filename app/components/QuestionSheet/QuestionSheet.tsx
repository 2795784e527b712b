import { type ReactNode, useState } from 'react'
import { BottomSheet } from '#/components/BottomSheet/BottomSheet'
import { Discard } from './Discard'
import { SheetHeader } from './SheetHeader'

interface Props {
  title: string
  /** Text buttons for the IT side, icons for the Chinese side. */
  language: 'japanese' | 'chinese'
  /** True if there are changes that must not be discarded without a question. */
  isChanged?: boolean
  onCancel: () => void
  onConfirm: () => void
  children: ReactNode
}

/** Layout of a sheet with an input; shown by `openSheetForResult`. */
export const QuestionSheet = ({ title, language, isChanged = false, onCancel, onConfirm, children }: Props) => {
  const [isAsking, setAsking] = useState(false)
  // Also called for a tap beside the sheet, which often only means to close the keyboard.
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
