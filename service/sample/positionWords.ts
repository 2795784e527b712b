import { PositionLeafTable } from '../../app/data/PositionCategoryTable.ts'
import { jobs } from './jobs.ts'
import { sampleId } from './random.ts'
import { rareJobs } from './rareJobs.ts'

/** Everyday names of the work, beside the titles and skills of the sample jobs. */
const everyday: readonly [position: string, words: string][] = [
  ['1302', '程序员 编程 软件 开发 码农 网络 测试 前端 后端'],
  ['1412', '保洁 打扫 清扫'],
  ['1404', '服务生 端盘子 餐厅 居酒屋 咖啡店'],
  ['1406', '护士 护工 介护 养老院'],
  ['0901', '店员 便利店 免税店 药妆'],
  ['1411', '快递 送货 搬运 外卖'],
  ['1001', '工厂 流水线 打包 仓库'],
  ['1402', '做饭 烧烤 面点'],
  ['1407', '开车 驾驶员'],
  ['1307', '老师 家教 教日语'],
  ['1410', '美容师 按摩 美甲 理发'],
  ['0301', '前台 文员 行政 办公室'],
  ['0401', '出纳 记账'],
  ['1305', '美工 画图'],
  // As in Japanese job advertisements.
  ['1402', 'コック シェフ 調理師 板前'],
  ['1404', 'ホールスタッフ ウェイター カフェ レストラン'],
  ['0901', 'コンビニ レジ 販売'],
  ['1302', 'プログラマー エンジニア'],
  ['1403', 'キッチン 皿洗い'],
  ['1412', 'ホテル清掃'],
  ['1406', 'ヘルパー'],
  ['1411', 'ドライバー 引越'],
  ['1001', 'ライン作業 ピッキング 製造'],
  ['1301', '通訳'],
  ['0801', 'コールセンター'],
  ['0301', 'フロント 受付'],
  ['1305', 'デザイナー'],
  ['0901', 'ドラッグストア'],
  ['1407', '運転手'],
]

/** Search words mapped to position categories. */
export const positionMappings = () =>
  [
    ...[...jobs, ...rareJobs].flatMap(({ key, titles, skills }) =>
      [...titles, ...skills].map(name => ({ name, position: key })),
    ),
    ...everyday.flatMap(([position, words]) => words.split(' ').map(name => ({ name, position }))),
    // The app itself only finds exact matches of these.
    ...PositionLeafTable.all.map(({ key, value }) => ({ name: value, position: key })),
  ].map((mapping, index) => ({ _id: sampleId('ab', index + 1), ...mapping }))
