import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { DetailFrame } from '#/components/DetailFrame/DetailFrame'
import { HeaderAction } from '#/components/DetailFrame/DetailHeader'
import type { CandidateModel } from './CandidateModel'

interface Props {
  model: CandidateModel
  /** Content that does not need the record. */
  early?: ReactNode
  button?: ReactNode
  backgroundColor?: string
  children: ReactNode
}

/** Layout of a seeker's page, with a recruiter's actions. */
export const CandidateFrame = observer(({ model, button, ...rest }: Props) => {
  const { arrival, isMark } = model
  const { isThere } = arrival
  const mark = (
    <HeaderAction icon="star" label="收藏" on={isMark} disabled={!isThere && !isMark} onPress={model.onMarkPress} />
  )
  const actions = (
    <>
      {mark}
      <HeaderAction icon="share" label="分享" disabled={!isThere} onPress={model.onSharePress} />
    </>
  )
  return (
    <DetailFrame
      arrival={arrival}
      onReload={model.fetch}
      renew={model.renew}
      actions={actions}
      earlyActions={arrival.hasFailed ? isMark && mark : actions}
      buttons={button}
      {...rest}
    />
  )
})
