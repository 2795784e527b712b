import type { PublishStatus } from '#contract'

/** "5": published, but expired. */
export type ShownStatus = PublishStatus | '5'

/** Status filters for own and favourite offers, in display order. */
export const PublishStatusFilter = [
  { key: 'all', value: '全て' },
  { key: '0', value: '公開中' },
  { key: '1', value: '未提出' },
  { key: '4', value: '審査中' },
  { key: '3', value: '審査ＮＧ' },
  { key: '2', value: '取り下げ' },
  { key: '5', value: '失効' },
] as const satisfies readonly { key: ShownStatus | 'all'; value: string }[]

export type StatusChoice = (typeof PublishStatusFilter)[number]

/** Text of a status, before translation. */
export const statusText = (status?: string) => PublishStatusFilter.find(({ key }) => key === status)?.value ?? ''
