import { screenPart } from '#/core/screen/screen'
import type { RecruitModel } from '../Recruit/RecruitModel'
import { Candidates } from '../shared/Candidates'
import { RecruitArbeitModel } from './RecruitArbeitModel'

/** Seekers for the recruiter's hourly positions. */
export const RecruitArbeit = screenPart({
  name: 'RecruitArbeit',
  page: '時給',
  model: RecruitArbeitModel,
  keptBy: ({ model }) => model,
  draw: ({ model, params }: { model: RecruitArbeitModel; params: { model: RecruitModel } }) => (
    <Candidates model={model} tab={params.model} publish="发布时给" />
  ),
})
