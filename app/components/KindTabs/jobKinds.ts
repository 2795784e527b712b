import { i } from '#/core/ServiceHub'

/** Labels of the kinds of work. */
export const jobKinds = () =>
  [
    { key: 'employee', value: i('社員') },
    { key: 'arbeit', value: i('時給') },
    { key: 'itcase', value: i('IT案件') },
  ] as const
