import type { CompanyRecord } from '../../contract/index.ts'
import { daysAgo, sampleId, seededRandom } from './random.ts'

const first = ['ホシ', 'ツキ', 'ソラ', 'ナミ', 'カゼ', 'モリ', 'ハナ', 'ユキ', 'キリ', 'アカネ', 'ヒナタ', 'クモ']
const second = ['ナギリ', 'シズハ', 'ツムギ', 'ノエダ', 'カガリ']

/** Industry, suffix of the company name, and description. */
const lines: readonly [industry: string, suffix: string, about: string][] = [
  ['01', 'システムズ', '为金融、物流和制造业客户开发业务系统，中日工程师一起工作，技术交流活跃。'],
  ['14', 'フーズ', '在关东经营中华料理与咖啡店，重视员工培训，从店员成长为店长的人很多。'],
  ['03', 'ロジスティクス', '提供仓储、分拣与配送服务，仓库设备新，工作安排灵活。'],
  ['02', '商事', '从事日用品与机械零件的中日贸易，与三十多家工厂长期合作。'],
  ['05', 'コマース', '经营面向中国与东南亚的跨境网店，涵盖美妆、母婴与日用品。'],
  ['04', 'マート', '经营免税店与杂货店，店铺位于主要车站附近。'],
  ['13', 'アカデミー', '运营日语学校与升学辅导，帮助留学生规划在日本的学习和生活。'],
  ['07', '不動産', '为外国客人提供租房、购房与资产管理服务，可用中文应对。'],
  ['08', '製作所', '生产精密金属零件，产品用于汽车与医疗设备，设有员工宿舍。'],
  ['11', 'ケア', '经营养老院与日间照料中心，支持员工考取护理资格。'],
  ['15', 'トラベル', '安排访日旅行、酒店预订与包车服务，游客来自世界各地。'],
  ['06', '建設', '承接店铺与住宅的内装工程，现场气氛友好，注重安全。'],
  ['10', '電機', '设计与制造工业传感器，研发与生产基地都在日本。'],
  ['18', 'コンサルティング', '为在日创业者提供会计、签证与经营方面的咨询。'],
  ['16', 'スタッフ', '介绍与派遣各行业人才，从面试到入职都有专人跟进。'],
]
const places: readonly [city: string, address: string][] = [
  ['130001', '東京都新宿区'],
  ['130001', '東京都豊島区'],
  ['130001', '東京都港区'],
  ['130001', '東京都台東区'],
  ['140007', '神奈川県横浜市'],
  ['110001', '埼玉県川口市'],
  ['120006', '千葉県千葉市'],
  ['270008', '大阪府大阪市'],
  ['230006', '愛知県名古屋市'],
]

const day = (days: number) => daysAgo(days).slice(0, 10)
/** Deviations of single companies, by number. */
const special: { readonly [number: number]: Partial<CompanyRecord> | undefined } = {
  1: { site: 'https://www.company1.example', grade: '0004', gradeStart: day(120), gradeEnd: day(-245) },
  46: { grade: '0002', gradeStart: day(500), gradeEnd: day(135) },
  // Handed in and refused; handed in and still waiting.
  47: { status: '2', certification: [sampleId('d5', 47)] },
  48: { status: '0', certification: [sampleId('d5', 48)], updateAt: daysAgo(3) },
}

/** Id of the founder of a company. */
export const recruiterId = (number: number) => sampleId('4e', number)

export const companies = () =>
  first
    .flatMap((start, row) => second.map((end, column) => ({ stem: start + end, order: (column * 7 + row * 5) % 60 })))
    .sort((a, b) => a.order - b.order)
    .map(({ stem }, index): Partial<CompanyRecord> & { _id: string; industry: string; city: string } => {
      const { between, chance, pick } = seededRandom(300 + index)
      const [industry, suffix, about] = lines[index % lines.length] ?? ['', '', '']
      const [city, address] = pick(places)
      const pictures = (kind: string, count: number) =>
        Array.from({ length: count }, (_, n) => sampleId(kind, index * 10 + n + 1))
      return {
        _id: sampleId('c0', index + 1),
        name: index % 3 ? `株式会社${stem}${suffix}` : `${stem}${suffix}株式会社`,
        shortName: stem + suffix,
        industry,
        size: pick(['0000', '0000', '0001', '0002', '0003', '0004']),
        logo: sampleId('d1', index + 1),
        description: `${stem}${suffix}${about}`,
        address,
        addressMap: sampleId('d3', 900_000 + index),
        city,
        site: chance(0.6) ? `https://www.company${index + 1}.example` : '',
        images: pictures('d2', between(0, 5)),
        // Certified companies have a picture of their registration.
        ...(chance(0.8)
          ? { status: '1', certification: [sampleId('d5', index + 1)] }
          : { status: '0', certification: [] }),
        createBy: recruiterId(index + 1),
        grade: '0000',
        createAt: daysAgo(between(30, 900)),
        updateAt: daysAgo(between(0, 30)),
        ...special[index + 1],
      }
    })
