import { FilterPanes } from '#/components/FilterFrame/FilterPanes'
import { screen } from '#/core/screen/screen'
import { EmployeeFilterV2Model, type EmployeeFilterV2Params } from './EmployeeFilterV2Model'

/** Narrows the seekers of the recruit tab. */
export const EmployeeFilterV2 = screen({
  name: 'EmployeeFilterV2',
  page: '筛选',
  model: EmployeeFilterV2Model,
  draw: ({ model }: { model: EmployeeFilterV2Model; params: EmployeeFilterV2Params }) => (
    <FilterPanes choice={model.choice} onSave={model.onPressNextButton} />
  ),
})
