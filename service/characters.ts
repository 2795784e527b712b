/** What people type on a Japanese or a traditional keyboard, each before the simplified character that it stands for. */
const pairs = `與与業业絲丝産产產产倉仓価价價价會会體体児儿兒儿関关關关養养內内農农決决劃划創创製制辦办務务動动労劳勞劳華华協协単单單单
売卖賣卖衛卫廠厂庁厅廳厅廚厨雙双発发發发號号員员団团團团國国図图圖图場场復复複复備备頭头奨奖獎奖粧妆妝妆學学実实實实対对對对導导屬属
師师帯带帶带幫帮広广廣广応应應应庫库廃废廢废開开帰归歸归當当録录錄录戸户戶户執执護护報报擔担択择擇择揀拣拠据據据數数時时術术機机雑杂雜杂
來来構构標标橋桥検检檢检樓楼気气氣气溝沟沢泽澤泽潔洁済济濟济遊游浜滨濱滨點点焼烧燒烧現现電电畫画療疗盤盘碼码種种稅税筆笔簡简類类糾纠紅红
級级納纳紙纸線线練练組组経经經经結结給给絡络統统績绩続续續续維维編编網网職职聯联膚肤艙舱節节芸艺藝艺薬药藥药営营營营補补裝装規规視视覚觉
覺觉計计訂订訓训議议記记講讲許许訟讼設设訪访証证證证評评訴诉訳译譯译試试話话詢询語语説说說说請请課课調调談谈財财帳账賬账貨货質质購购貼贴
貿贸費费賃赁資资車车輪轮軟软輔辅輛辆輸输運运進进選选逓递遞递鉄铁鐵铁銀银鋪铺銷销鍋锅鏡镜長长間间隊队陳陈険险險险頁页項项顧顾預预頻频額额
飯饭飲饮飾饰駛驶駕驾東东県县縣县靜静岡冈島岛葉叶馬马鳥鸟縄绳繩绳愛爱賀贺沖冲豊丰豐丰區区陽阳読读讀读寫写験验驗验歴历歷历総总總总伝传傳传
処处處处変变變变辺边邊边転转轉转専专專专楽乐樂乐観观觀观無无門门聞闻問问題题認认識识販贩書书淨净浄净園园円圆圓圆審审摂摄攝摄斷断権权權权
様样樣样測测塗涂漁渔環环約约絵绘繪绘縫缝郵邮採采際际稲稻醫医`

const simple = new Map(
  [...pairs.replaceAll('\n', '').matchAll(/(.)(.)/gu)].map(([, typed = '', meant = '']) => [typed, meant]),
)
const known = new RegExp(`[${[...simple.keys()].join('')}]`, 'gu')

/** The same text whichever characters it was typed in: 営業 is 营业. */
export const simplified = (text: string) => text.replace(known, typed => simple.get(typed) ?? typed)
