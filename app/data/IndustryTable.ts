import { table } from './table.ts'

export const IndustryTable = table('key', 'value', () => [
  { key: '14', value: '服务业' },
  { key: '01', value: 'IT' },
  { key: '16', value: '工作中介/派遣' },
  { key: '07', value: '不动产' },
  { key: '06', value: '建筑/装修/设备安装' },
  { key: '04', value: '零售' },
  { key: '03', value: '物流/运输/仓库' },
  { key: '02', value: '贸易/通关' },
  { key: '09', value: '农林水产食品加工' },
  { key: '08', value: '工厂制造' },
  { key: '15', value: '旅游' },
  { key: '05', value: '电商' },
  { key: '12', value: '媒体/广告' },
  { key: '17', value: '金融/能源/化工' },
  { key: '13', value: '教育/培训/留学' },
  { key: '18', value: '咨询/法律/税务' },
  { key: '19', value: '资源回收' },
  { key: '11', value: '医疗/介护/福祉' },
  { key: '10', value: '机械/通信/电子/半导体' },
])
