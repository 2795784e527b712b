import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { CategoryItem } from '#contract'
import type { PickerType } from './tagRule'

/** Creates a custom entry. */
export const ownEntry = (group: string, value: string): CategoryItem => {
  const categoryId = net.objectid()
  const createBy = appModel.user._id ?? ''
  return { group, value, createBy, custom: true, description: 'itcase', categoryId, key: categoryId }
}

const lengthOf = (group: string) => {
  if (group === 'Lang/JapaneseQualify') return 50
  return group.includes('Env/') || group === 'Role' || group === 'WorkProcess' ? 20 : 30
}

const several = (what: string, example: string) =>
  `複数の${what}を指定するには、一行にまとめて入力してください。例：${example}`
const hints: { [group: string]: string } = {
  'Env/DevLang': several('開発言語', 'VB6.0、VBA'),
  'Env/OS': several('OS', 'WinNT、DOS'),
  'Env/DB': several('DB', 'Oracle10g、Mysql6.0'),
  'Env/Framework': several('Framework', 'Strust1.x、Spring4.2'),
  'Env/APServer': several('APサーバ', 'GlassFish、LDAP'),
}

/** Maximum length and hint for the editor of custom entries. */
export const editorOf = (type: PickerType, group: string) => {
  if (type === 'englishQualification') return { textNum: 50 }
  if (type === 'workProject') return { textNum: 20 }
  return { textNum: lengthOf(group), remark: hints[group] }
}
