import { table } from './table.ts'

export interface PositionCategory {
  /** Four digits, beginning with the group's key; stored in records. */
  readonly key: string
  readonly value: string
}

export interface PositionGroup {
  /** Two digits. */
  readonly key: string
  readonly value: string
  readonly children: readonly PositionCategory[]
}

const group = (key: string, value: string, ...leaves: [key: string, value: string][]): PositionGroup => ({
  key,
  value,
  children: leaves.map(([key, value]) => ({ key, value })),
})

export const PositionCategoryTable = table('key', 'value', () => [
  group('01', '营业', ['0101', '营业']),
  group('03', '事务/总务/受付', ['0301', '事务/总务/受付']),
  group('05', '企画/运营', ['0501', '企画/运营']),
  group('02', '人事', ['0201', '人事']),
  group('06', '新媒体/文案编辑', ['0601', '新媒体/文案编辑']),
  group('17', '直播', ['1701', '直播主播'], ['1702', '直播运营']),
  group('04', '财务/会计', ['0401', '财务/会计']),
  group('07', '助理/秘书', ['0701', '助理/秘书']),
  group('11', '管理人员', ['1101', '管理人员']),
  group('08', '客服', ['0801', '客服']),
  group('09', '销售/促销/导购', ['0901', '销售/促销/导购']),
  group('16', '采购/贸易', ['1601', '采购'], ['1602', '贸易']),
  group(
    '15',
    '建筑/装修/设备',
    ['1501', '建筑设计/工程'],
    ['1502', '建筑施工'],
    ['1503', '装修装饰'],
    ['1504', '设备安装/维护'],
    ['1505', '工程管理'],
  ),
  group('10', '工人', ['1001', '工人']),
  group(
    '13',
    '技能类',
    ['1302', 'IT技術者'],
    ['1305', '设计师（平面/服装等）'],
    ['1306', '工程师'],
    ['1301', '翻译'],
    ['1307', '教师/讲师'],
    ['1303', 'BPO'],
    ['1304', '咨询师'],
  ),
  group(
    '14',
    '服务类',
    ['1404', '服务员'],
    ['1409', '收银员'],
    ['1402', '厨师'],
    ['1403', '厨房后台'],
    ['1401', '店长'],
    ['1407', '司机'],
    ['1408', '导游'],
    ['1410', '技师（美容/按摩等）'],
    ['1406', '护理'],
    ['1405', '教练（健身/驾驶等）'],
    ['1411', '搬家/配送'],
    ['1412', '清洁工'],
    ['1413', '家政服务'],
    ['1414', '资源回收'],
  ),
  group(
    '12',
    '资格类',
    ['1201', '弁護士'],
    ['1202', '司法書士'],
    ['1203', '行政書士'],
    ['1204', '通关士'],
    ['1205', '宅地建筑取引士'],
    ['1206', '会计士'],
    ['1207', '税理士'],
  ),
])

/** The categories of all groups. */
export const PositionLeafTable = table('key', 'value', () =>
  PositionCategoryTable.all.flatMap(({ children }) => children),
)
