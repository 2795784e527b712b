import { nav } from '#/core/ServiceHub'
import { CaseListModel } from './CaseListModel'
import { JobListModel } from './JobListModel'

const opened = jest.spyOn(nav, 'go')
const shown = { categoryName: 'X', showFilter: true }

test.each([
  {
    mod: 'employee' as const,
    open: { experience: ['0000'] },
    none: { language: [], experience: [], customSalary: {} },
  },
  {
    mod: 'arbeit' as const,
    open: { workSystem: ['0000'], salary: '0000' },
    none: { language: ['0001'], workSystem: ['0000'], salary: '0000' },
  },
])('JobListModel for $mod begins without limits, and marks its filter only with one', async ({ mod, open, none }) => {
  const model = new JobListModel({ ...shown, mod, positions: ['0101'] })
  expect(model.condition.value).toMatchObject({ sort: 'time', positions: ['0101'], ...open })
  const answer = async (values: object) => {
    opened.mockResolvedValueOnce((mod === 'employee' ? { searchCondition: values } : values) as never)
    await model.onFilterPress()
    return model.filterSelected
  }
  expect([model.filterSelected, await answer(none), await answer({ ...none, language: ['0003'] })]).toEqual([
    false,
    false,
    true,
  ])
})

test('CaseListModel keeps the language of its tile, but does not mark the filter because of it', async () => {
  const model = new CaseListModel({ ...shown, mod: 'itcase', itFilter: { workLanguage: ['1001'] } })
  const any = { language: ['100'], experience: ['100'], startTime: '100', workLanguage: ['100'], workProject: ['100'] }
  const customSalary = { salaryValue: ['0', '100'], show: true }
  opened.mockResolvedValueOnce({ condition: { ...any, customSalary } } as never)
  await model.onFilterPress()
  expect(opened).toHaveBeenLastCalledWith('itCaseFilter', expect.objectContaining({ hideWorkLanguage: true }))
  expect([model.condition.value.workLanguage, model.filterSelected]).toEqual([['1001'], false])
  model.condition.change({ customSalary: { salaryValue: ['30', '60'], show: false } })
  expect(model.filterSelected).toBe(true)
})
