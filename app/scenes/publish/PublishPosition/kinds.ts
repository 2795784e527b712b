import { CONST, i } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'

/** Differences between full-time and hourly positions in the form. */
export const kinds = {
  employee: {
    type: '0',
    word: '社员',
    scale: CONST.SALARY.EMPLOYEE,
    firstSalary: 20,
    salaryTitle: i('薪资范围'),
    hireTypes: CodeDictionary['1011'],
    /** Further required fields. */
    also: {
      field: 'experience',
      label: i('经验要求'),
      title: i('请选择经验要求'),
      missing: i('请选择经验要求'),
      list: CodeDictionary['1010'],
    },
    noStation: i('请填写附近车站'),
  },
  arbeit: {
    type: '1',
    word: '时给',
    scale: CONST.SALARY.ARBEIT,
    firstSalary: 900,
    salaryTitle: i('时给'),
    hireTypes: CodeDictionary['1021'],
    also: {
      field: 'workSystem',
      label: i('工作制度'),
      title: i('工作制度'),
      missing: i('请填写工作制度'),
      list: CodeDictionary['2002'],
    },
    noStation: i('请选择附近车站'),
  },
} as const

export type KindName = keyof typeof kinds
