import { lazy } from '../lazy.ts'
import { table } from '../table.ts'
import text from './prefectures.json' with { type: 'json' }

export interface Municipality {
  /** Official local-government code: two digits of the prefecture, three more and a check digit. */
  readonly code: string
  readonly name: string
  /** In half-width katakana. */
  readonly kana: string
}

export interface Prefecture extends Municipality {
  /** The region's code in AreaTable. */
  readonly area: string
  readonly city: readonly Municipality[]
}

/** Stored as a single text: the parser skips it quickly at the start, unlike an array. */
function read(): Prefecture[] {
  const prefectures: (Prefecture & { city: Municipality[] })[] = []
  for (const row of text.split('|')) {
    const [code = '', name = '', kana = '', area] = row.split(' ')
    if (area) prefectures.push({ code, area, name, kana, city: [] })
    else prefectures.at(-1)?.city.push({ code, name, kana })
  }
  return prefectures
}

export const PrefectureTable = table('code', 'name', read)
export const MunicipalityTable = table('code', 'name', () => PrefectureTable.all.flatMap(({ city }) => city))

const byNumber = lazy(() => new Map(PrefectureTable.all.map(prefecture => [prefecture.code.slice(0, 2), prefecture])))

/** Prefecture of any code that begins with its two digits. */
export const prefectureOf = (code: string) => byNumber().get(code.slice(0, 2))

/** Prefectures in a region of AreaTable. */
export const prefecturesIn = (area: string) => PrefectureTable.all.filter(prefecture => prefecture.area === area)
