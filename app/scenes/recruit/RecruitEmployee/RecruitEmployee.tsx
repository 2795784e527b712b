import { screenPart } from '#/core/screen/screen'
import type { RecruitModel } from '../Recruit/RecruitModel'
import { Candidates } from '../shared/Candidates'
import { RecruitEmployeeModel } from './RecruitEmployeeModel'

/** Seekers for the recruiter's full-time positions. */
export const RecruitEmployee = screenPart({
  name: 'RecruitEmployee',
  page: '社員',
  model: RecruitEmployeeModel,
  keptBy: ({ model }) => model,
  draw: ({ model, params }: { model: RecruitEmployeeModel; params: { model: RecruitModel } }) => (
    <Candidates model={model} tab={params.model} publish="发布职位" />
  ),
})
