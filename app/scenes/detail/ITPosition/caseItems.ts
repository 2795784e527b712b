import { padLabel } from '#/components/TitledLine/padLabel'
import { CONST, itcase } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { isRecruiter } from '#/core/tool'
import type { ItCasePosition } from '#contract'

/** Identifies an item for the shared picture. */
export interface CaseDetailItem {
  key: string
  caseName: string
  caseContent: string | string[]
}

const isPriced = ({ discussion, salary }: ItCasePosition) =>
  discussion || Number(salary?.from) > 0 || Number(salary?.to) > 0

/** Only shown if the case has a requirement. */
const nationality = async ({ nationality: id }: ItCasePosition) =>
  id && id !== CONST.UNLIMIT.ITLANGUAGE ? itcase.buildCategoryValue('ForeignNationality', id) : ''

/** Lines of an IT case's table in display order. */
export const caseItems = async (record: ItCasePosition): Promise<CaseDetailItem[]> => {
  const { projectSpace, language, timeWidth, hireTypeV2, hireType } = record
  const { _id: me } = appModel.user
  const named = itcase.buildCategoryValue
  const items: [label: string, key: string, text: string | undefined | Promise<string | undefined>][] = [
    ['業務分野', 'businessField', named('Field', record.businessField)],
    ['開発言語', 'devLang', named('Env/DevLang', projectSpace?.lang)],
    [` ${padLabel('D', 'B')}  `, 'DB', named('Env/DB', projectSpace?.db)],
    [` ${padLabel('O', 'S')}  `, 'OS', named('Env/OS', projectSpace?.os)],
    ['Framework', 'FW', named('Env/Framework', projectSpace?.framework)],
    ['APサーバ', 'AP', named('Env/APServer', projectSpace?.ap)],
    ['作業工程', 'project', itcase.getWorkProcessScope(record.workProject)],
    ['作業期間', 'period', itcase.getWorkPeriod(record.workPeriod ?? {})],
    ['開発経験', 'experience', named('DevExperience', record.experience)],
    ['作業場所', 'workPlace', itcase.getWorkPlace(record, true)],
    ['日 本 語', 'japanese', named('Lang/Japanese', language?.japanese)],
    ['募集人数', 'persons', itcase.getPersons(record.person ?? {})],
    ['面談回数', 'interviewTimes', named('interview', record.interviewTimes)],
    ['時 間 幅', 'timeWidth', timeWidth?.from ? itcase.getTimeWidth(timeWidth.from, timeWidth.to) : ''],
    ['雇用形態', 'hireType', named('EmploymentStatus', hireTypeV2?.length ? hireTypeV2 : hireType)],
    ['外 国 籍', 'nationality', nationality(record)],
    [padLabel('単', '価'), 'salary', isPriced(record) ? itcase.getDisplaySalary(record, true, !isRecruiter()) : ''],
    [padLabel('英', '語'), 'english', named('Lang/English', language?.english)],
    ['管理番号', '', isRecruiter() && (record.createBy ?? record.boss) === me ? record.managerAccount : ''],
  ]
  const texts = await Promise.all(items.map(([, , text]) => text))
  const said = items.flatMap(([label, key], index) => {
    const text = texts[index]
    return text ? [{ key, caseName: label, caseContent: text }] : []
  })
  const remark = record.remark?.filter(Boolean) ?? []
  return remark.length ? [...said, { key: 'remark', caseName: padLabel('備', '考'), caseContent: remark }] : said
}
