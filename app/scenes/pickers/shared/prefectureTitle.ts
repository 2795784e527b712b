import { i, j } from '#/core/ServiceHub'

export const prefectureTitle = ({ isJapanese }: { isJapanese?: boolean }) =>
  isJapanese ? j('都道府县') : i('选择都道府县')
