import { table } from '../table.ts'

/** Regions by which the pickers group the prefectures. */
export const AreaTable = table('code', 'name', () => [
  { code: '01', name: '北海道', kana: 'ﾎｯｶｲﾄﾞｳ' },
  { code: '02', name: '東北', kana: 'ﾄｳﾎｸ' },
  { code: '03', name: '関東', kana: 'ｶﾝﾄｳ' },
  { code: '09', name: '甲信越北陸', kana: 'ｺｳｼﾝｴﾂﾎｸﾘｸ' },
  { code: '04', name: '東海', kana: 'ﾄｳｶｲ' },
  { code: '05', name: '関西', kana: 'ｶﾝｻｲ' },
  { code: '06', name: '中国', kana: 'ﾁｭｳｺﾞｸ' },
  { code: '07', name: '四国', kana: 'ｼｺｸ' },
  { code: '08', name: '九州', kana: 'ｷｭｳｼｭｳ' },
])
