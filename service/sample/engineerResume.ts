import type { CategoryItem, ItExperience, ItProject, Qualifications } from '../../contract/index.ts'
import { sampleId } from './random.ts'
import { year } from './seekers.ts'
import { categoryId } from './vocabulary.ts'

const ids = (group: string, names: string) =>
  names
    .split(',')
    .filter(Boolean)
    .map(name => categoryId(group, name))

type Used = { phases: string; lang?: string; db?: string; os?: string; framework?: string; own?: CategoryItem }

const project = (
  caseName: string,
  caseDetail: string,
  [start, end]: [string, string],
  field: string,
  role: string,
  used: Used,
): ItProject => ({
  caseName,
  caseDetail,
  start,
  end,
  role: ids('Role', role),
  businessField: categoryId('Field/Dev', field),
  workProject: ids('WorkProcess', used.phases),
  developEnvironment: [
    ...ids('Env/DevLang', used.lang ?? ''),
    ...ids('Env/Framework', used.framework ?? ''),
    ...ids('Env/DB', used.db ?? ''),
    ...ids('Env/OS', used.os ?? ''),
    ...(used.own ? [used.own.categoryId] : []),
  ],
  customCategory: used.own ? [used.own] : [],
})

const whole = '要件定義,基本設計,詳細設計,製造,単体テスト,結合テスト'
const build = '詳細設計,製造,単体テスト'
/** A month, given by years before today. */
const ago = (years: number, month: string) => `${year - years}${month}`

const typedBy = (createBy: string) => {
  const typed = (at: number, group: string, value: string): CategoryItem & { _id: string } => ({
    _id: sampleId('ca', 9000 + at),
    categoryId: sampleId('0b', at),
    group,
    value,
    createBy,
    custom: true,
    description: 'itcase',
  })
  return {
    handheld: typed(1, 'Env/OS', 'ハンディ端末専用OS'),
    batch: typed(2, 'Env/Framework', '社内バッチ基盤'),
    exam: typed(3, 'Lang/JapaneseQualify', 'ビジネス会話検定 上級'),
  }
}
/** Custom categories among the engineer's certificates; projects contain their own. */
export const engineerCategories = (createBy: string) => [typedBy(createBy).exam]

/** Work experience and certificates of the sample engineer. */
export const engineerResume = (createBy: string): Qualifications & { itExperience: ItExperience[] } => {
  const { handheld, batch, exam } = typedBy(createBy)
  return {
    itExperience: [
      {
        company: '株式会社ソラカガリ',
        start: ago(2, '04'),
        end: '現在',
        itProject: [
          project(
            '物流倉庫管理システム開発',
            '入出庫と棚卸の機能を設計し、開発した。\n・ハンディ端末との通信\n・在庫の引当と欠品の通知',
            [ago(1, '10'), '現在'],
            '物流',
            'PL,SE',
            { phases: whole, lang: 'Java,TypeScript', framework: 'Spring Boot', db: 'PostgreSQL', own: handheld },
          ),
          project(
            'ECサイトの受注管理画面の改修',
            '一覧の検索を速くし、出荷の指示をまとめて出せるようにした。',
            [ago(2, '04'), ago(1, '09')],
            'EC',
            'SE',
            { phases: build, lang: 'TypeScript', framework: 'React,Node.js', db: 'MySQL', os: 'Linux' },
          ),
        ],
      },
      {
        company: '株式会社アオナギシステム',
        start: ago(4, '04'),
        end: ago(2, '03'),
        itProject: [
          project(
            '保険契約管理システムの再構築',
            '契約の照会と異動の画面を担当した。',
            [ago(3, '07'), ago(2, '03')],
            '保険',
            'SE',
            { phases: '基本設計,詳細設計,製造,単体テスト,結合テスト', lang: 'Java,SQL', db: 'Oracle', os: 'Linux' },
          ),
          project(
            '代理店向け試算ツールの開発',
            '保険料の試算と見積書の出力を作った。',
            [ago(3, '01'), ago(3, '06')],
            '保険',
            'SE,PG',
            { phases: build, lang: 'Java', framework: 'Struts', db: 'Oracle' },
          ),
          project(
            '夜間バッチの移行',
            '帳票と集計の処理を新しい基盤へ移した。',
            [ago(4, '10'), ago(4, '12')],
            '保険',
            'PG',
            { phases: '製造,単体テスト', lang: 'Java,Shell', os: 'UNIX', own: batch },
          ),
          project(
            '契約データの照合',
            '移行の前後のデータを突き合わせる道具を作った。',
            [ago(4, '04'), ago(4, '09')],
            '保険',
            'PG',
            { phases: '単体テスト,結合テスト', lang: 'Python,SQL' },
          ),
        ],
      },
      {
        company: '株式会社ツキハネリ商事',
        start: ago(6, '04'),
        end: ago(4, '03'),
        itProject: [
          project(
            '販売管理システムの保守',
            '制度の変更に合わせて伝票と締めの処理を直した。',
            [ago(5, '04'), ago(4, '03')],
            '販売管理',
            'PG',
            { phases: '製造,単体テスト,運用保守', lang: 'VB.NET', db: 'SQL Server', os: 'Windows Server' },
          ),
          project(
            '店舗の発注アプリ',
            'タブレットで発注する画面を作った。',
            [ago(6, '04'), ago(5, '03')],
            '流通・小売',
            'PG',
            { phases: build, lang: 'C#', framework: '.NET', db: 'SQL Server' },
          ),
        ],
      },
      {
        company: '蓝岸网络科技有限公司',
        start: ago(7, '04'),
        end: ago(6, '02'),
        itProject: [
          project(
            'ホテル予約サイトの管理画面',
            '料金と在庫を一度に変えられる画面を作った。',
            [ago(7, '04'), ago(6, '02')],
            '旅行・ホテル',
            'PG',
            { phases: build, lang: 'PHP,JavaScript', framework: 'Laravel', db: 'MySQL', os: 'CentOS' },
          ),
        ],
      },
      {
        company: '远桥软件有限公司',
        start: ago(8, '04'),
        end: ago(7, '03'),
        itProject: [
          project(
            '教務システムのテスト',
            '画面と帳票の試験を行い、不具合を直した。',
            [ago(8, '04'), ago(7, '03')],
            '教育',
            'テスター,PG',
            { phases: '単体テスト,結合テスト', lang: 'Java', db: 'MySQL' },
          ),
        ],
      },
    ],
    skillQualification: ids('Qualify/JAVA', 'Java Silver'),
    japaneseQualify: [exam.categoryId],
    englishQualification: [{ categoryId: categoryId('Lang/EnglishQualify', 'TOEIC'), score: '780' }],
    otherQualification: ['普通自動車免許'],
  }
}
