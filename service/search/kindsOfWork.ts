/** Which kinds of work are alike, by their codes in the table of positions. */

/** Whoever knows one kind of a trade soon learns the others. */
const trades: readonly (readonly string[])[] = [
  // Restaurants, shops, warehouses and factories, households
  ['1404', '1409', '1403', '1401', '1402'],
  ['0901', '1409', '1401'],
  ['1411', '1414', '1001', '1403'],
  ['1412', '1413', '1406'],
  // Offices, sales and trade, online media, accounts
  ['0301', '0701', '0201', '0801', '1303'],
  ['0101', '1602', '1601', '1205'],
  ['0501', '0601', '1702'],
  ['0401', '1206', '1207'],
  // Building, machines, languages
  ['1501', '1502', '1503', '1504', '1505'],
  ['1306', '1504'],
  ['1301', '1408', '1307'],
]
export const relatedTo = (kinds: ReadonlySet<string>) =>
  new Set(trades.filter(trade => trade.some(kind => kinds.has(kind))).flat())

/** Servers, cashiers, salespeople, kitchen help, couriers, cleaners, recyclers, workers */
const simple: readonly string[] = ['1404', '1409', '0901', '1403', '1411', '1412', '1414', '1001']
/** True for work that everybody learns within a day. */
export const isSimple = (kind: string) => simple.includes(kind)
