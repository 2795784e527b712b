import type { RowEntry } from '#/components/MenuRows/MenuRows'
import { i } from '#/core/ServiceHub'
import { legalPages } from '#/core/tool'
import type { PersonSettingModel } from './PersonSettingModel'

const legal = [
  ['隐私条款', 'privacy_cn'],
  ['用户协议', 'license_jp'],
  ['营业执照', 'business_license'],
  ['人力资源服务许可证', 'hr_license'],
] as const

/** Rows about the app for both sides, with cache size and version at the end. */
export const aboutRows = (model: PersonSettingModel, ...more: RowEntry[]): RowEntry[] => [
  ...legal.map(([text, page]) => ({ text: i(text), onPress: () => legalPages.show(page) })),
  ...more,
  { text: i('清除缓存'), value: model.cacheSize, onPress: model.onClerCachePress, leads: false },
  { ...model.versionRow, leads: false },
]
