import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { DetailFrame } from '#/components/DetailFrame/DetailFrame'
import { HeaderAction } from '#/components/DetailFrame/DetailHeader'
import type { CandidateModel } from './CandidateModel'

interface Props {
  model: CandidateModel
  /** Stands there before the record does. */
  early?: ReactNode
  button?: ReactNode
  backgroundColor?: string
  children: ReactNode
}

/** The page of a job seeker with what every recruiter can do about them. */
export const CandidateFrame = observer(({ model, button, ...rest }: Props) => {
  const mark = <HeaderAction icon="star" label="收藏" on={model.isMark} onPress={model.onMarkPress} />
  return (
    <DetailFrame
      arrival={model.arrival}
      onReload={model.fetch}
      renew={model.renew}
      actions={
        <>
          {mark}
          <HeaderAction icon="share" label="分享" onPress={model.onSharePress} />
        </>
      }
      earlyActions={model.isMark && mark}
      buttons={button}
      {...rest}
    />
  )
})
